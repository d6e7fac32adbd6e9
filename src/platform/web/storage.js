// The player's files, which are in /storage. Every tab has the files in its own memory, and the browser's database keeps them
// by their names. A tab tells the others at once what it writes, since they may add to the same file next.
mergeInto(LibraryManager['library'], {
  $storage__deps: ['$FS'],
  $storage__postset: 'addOnPreRun(storage.load);',
  $storage: {
    database: null, // a promise; null if nothing can be kept
    tabs: {postMessage: () => {}}, // a channel to the other tabs; does nothing if the browser forbids it

    // The names and the version are those of Emscripten's IDBFS, with which earlier versions of the page kept the files.
    open: () => new Promise((done, fail) => {
      const opening = indexedDB.open('/storage', 21);
      opening.onupgradeneeded = () => opening.result.createObjectStore('FILE_DATA');
      opening.onerror = () => fail(opening.error);
      opening.onsuccess = () => {
        // Phones may close the database while the game is away.
        opening.result.onclose = () => { storage.database = storage.database && storage.open(); };
        done(opening.result);
      };
    }),
    readAll: (database) => new Promise((done, fail) => {
      const reading = database.transaction('FILE_DATA'), files = reading.objectStore('FILE_DATA');
      const names = files.getAllKeys(), entries = files.getAll();
      reading.oncomplete = () => done(names.result.map((name, i) => ({name, bytes: entries.result[i].contents})));
      reading.onabort = () => fail(reading.error);
    }),
    write: (database, name, bytes) => new Promise((done, fail) => {
      const writing = database.transaction('FILE_DATA', 'readwrite', {durability: 'strict'}), files = writing.objectStore('FILE_DATA');
      if (bytes) files.put({contents: bytes}, name);
      else files.delete(name);
      writing.oncomplete = done;
      writing.onabort = () => fail(writing.error);
    }),

    take: ({name, bytes}) => {
      FS.mkdirTree(name.slice(0, name.lastIndexOf('/')));
      if (bytes) FS.writeFile(name, bytes);
      else if (FS.analyzePath(name).exists) FS.unlink(name);
    },

    // Loads the files before the game starts. If the browser never answers, the game starts without them, and does not touch
    // what may still be there.
    load: () => {
      const news = []; // what other tabs write while this one reads
      try {
        storage.tabs = new BroadcastChannel('files');
      } catch (error) {
        console.warn('other tabs cannot be heard: ' + error);
      }
      storage.tabs.onmessage = ({data}) => news.push(data);
      addRunDependency('storage');
      const opening = storage.open();
      const tooLate = new Promise((done, fail) => setTimeout(fail, 5000, 'its database does not answer'));
      Promise.race([opening.then(storage.readAll), tooLate]).then((files) => {
        files.filter(({bytes}) => bytes).forEach(storage.take); // IDBFS also kept folders, which have no bytes
        storage.database = opening;
      }).catch((reason) => console.warn('nothing can be kept in this browser: ' + reason)).then(() => {
        news.forEach(storage.take);
        storage.tabs.onmessage = ({data}) => storage.take(data);
        removeRunDependency('storage');
      });
    },
  },

  web_save__deps: ['$storage'],
  web_save: function(path) {
    const name = UTF8ToString(path), bytes = FS.analyzePath(name).exists ? FS.readFile(name) : null;
    storage.tabs.postMessage({name, bytes});
    if (storage.database)
      storage.database.then((database) => storage.write(database, name, bytes))
        .catch((error) => console.error('the game cannot be saved: ' + error));
  },
  // When browsers need room, they clear what they were not asked to keep. Some browsers ask the player first.
  web_keep_storage__deps: ['$storage'],
  web_keep_storage: function() {
    if (storage.database && navigator.storage && navigator.storage.persist) navigator.storage.persist().catch(() => {});
    return !!storage.database;
  },
});
