// Every tab has the person's files in its own memory. What one writes the others hear at once, or their next save would
// undo it.
const otherTabs = new BroadcastChannel('files');
const take = ({data: {name, bytes}}) => {
  FS.mkdirTree(name.slice(0, name.lastIndexOf('/')));
  if (bytes) FS.writeFile(name, bytes);
  else if (FS.analyzePath(name).exists) FS.unlink(name);
};

// They live in the browser's database, and must be there before the game starts.
Module.preRun = (Module.preRun || []).concat(() => {
  FS.mkdir('/storage');
  FS.mount(IDBFS, {}, '/storage');
  addRunDependency('storage');
  FS.syncfs(true, (error) => {
    if (error) console.warn('nothing can be kept in this browser: ' + error);
    otherTabs.onmessage = take;
    removeRunDependency('storage');
  });
});
