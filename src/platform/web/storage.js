// The player's files, which are in /storage. Every tab has the files in its own memory, and the browser's database keeps them
// by their names. A tab tells the others at once what it writes, since they may add to the same file next.
mergeInto(LibraryManager['library'], {
  $storage__deps: ['$FS'],
  $storage__postset: 'addOnPreRun(storage.load);',
  $storage: {
    database: null, // a promise; null if nothing can be kept
    tabs: {postMessage: () => {}}, // a channel to the other tabs; does nothing if the browser forbids it
    unsaved: {}, // by their names, the files that the browser refuses, such as when the disk is full; they are tried again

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
    write: (database, {name, bytes}) => new Promise((done, fail) => {
      const writing = database.transaction('FILE_DATA', 'readwrite', {durability: 'strict'}), files = writing.objectStore('FILE_DATA');
      if (bytes) files.put({contents: bytes}, name);
      else files.delete(name);
      writing.oncomplete = done;
      writing.onabort = () => fail(writing.error);
    }),

    save: (name) => {
      const file = {name, bytes: FS.analyzePath(name).exists ? FS.readFile(name) : null};
      storage.tabs.postMessage(file);
      storage.database.then((database) => storage.write(database, file)).then(() => { delete storage.unsaved[name]; }, (error) => {
        storage.unsaved[name] = true;
        console.error('the game cannot be saved: ' + error);
      });
    },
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
        files.filter(({bytes}) => bytes).concat(news).forEach(storage.take); // IDBFS also kept folders, which have no bytes
        storage.tabs.onmessage = ({data}) => storage.take(data);
        storage.database = opening;
        // Some browsers keep data only for visitors whom they know. Those that would ask the player each time have no userAgentData.
        if (files.length && navigator.userAgentData) _web_keep_storage();
        setInterval(() => {
          storage.database = storage.database.catch(storage.open); // if the browser has closed it, and the next one did not open
          Object.keys(storage.unsaved).forEach(storage.save);
        }, 60000);
      }).catch((reason) => {
        console.warn('nothing can be kept in this browser: ' + reason);
        storage.tabs.onmessage = null; // this tab keeps to itself, and so has a player of its own
      }).then(() => removeRunDependency('storage'));
    },
  },

  web_save__deps: ['$storage'],
  web_save: function(path) {
    if (storage.database) storage.save(UTF8ToString(path));
  },
  // When browsers need room, they clear what they were not asked to keep. Some browsers ask the player first.
  web_keep_storage__deps: ['$storage'],
  web_keep_storage: function() {
    if (storage.database && navigator.storage && navigator.storage.persist) navigator.storage.persist().catch(() => {});
    return !!storage.database && !Object.keys(storage.unsaved).length;
  },
});
