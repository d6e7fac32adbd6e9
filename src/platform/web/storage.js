// The person's own files live in the browser's database; they must be there before the game starts.
Module.preRun = (Module.preRun || []).concat(() => {
  FS.mkdir('/storage');
  FS.mount(IDBFS, {}, '/storage');
  addRunDependency('storage');
  FS.syncfs(true, (error) => {
    if (error) console.warn('nothing can be kept in this browser: ' + error);
    removeRunDependency('storage');
  });
});
