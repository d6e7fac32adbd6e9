// What the game and the page around it call of each other: see platform/host_page.h.
mergeInto(LibraryManager['library'], {
  // Functions are only looked up, and nothing is evaluated. Gives JSON, or "!" and the error's name; to be freed.
  web_page_call: function(name, given) {
    const path = UTF8ToString(name).split('.'), last = path.pop();
    try {
      const holder = path.reduce((place, part) => place[part], window);
      return allocateUTF8(JSON.stringify(holder[last](...JSON.parse(UTF8ToString(given)))) || 'null');
    } catch (error) {
      return allocateUTF8('!' + (error && error.name));
    }
  },
  web_page_expose__deps: ['$platform'],
  web_page_expose: function(self, name) {
    const id = UTF8ToString(name);
    Module.canvas[id] = (...given) =>
      platform.withText(id, (copy) => platform.withText(JSON.stringify(given), (list) => _web_page_called(self, copy, list)));
  },
  web_page_withdraw: function(name) { delete Module.canvas[UTF8ToString(name)]; },
});
