// The calls between the game and the page around it: see platform/host_page.h.
mergeInto(LibraryManager['library'], {
  web_page_has: function(name) { return !!UTF8ToString(name).split('.').reduce((place, part) => place && place[part], window); },
  // Looks the function up by its name, and evaluates nothing. Returns JSON, or "!" and the error's name; the caller frees it.
  web_page_call: function(name, given) {
    const path = UTF8ToString(name).split('.'), last = path.pop();
    try {
      const holder = path.reduce((place, part) => place[part], window);
      const answer = holder[last](...JSON.parse(UTF8ToString(given)));
      // A promise, which every async function returns, is no answer: the page calls the game when it has one.
      return stringToNewUTF8(answer && answer.then ? 'null' : JSON.stringify(answer) || 'null');
    } catch (error) {
      return stringToNewUTF8('!' + (error && error.name));
    }
  },
  web_page_expose__deps: ['$platform'],
  web_page_expose: function(self, name) {
    const id = UTF8ToString(name);
    Module.canvas[id] = (...given) =>
      platform.withText(id, (copy) => platform.withText(JSON.stringify(given), (list) => _web_page_called(self, copy, list)));
  },
  web_page_withdraw: function(name) { delete Module.canvas[UTF8ToString(name)]; },

  web_page_prepare: function(self) {
    Module.canvas.style.touchAction = 'pan-y pinch-zoom'; // a finger that moves nothing in the game scrolls or enlarges the page
    Module.canvas.addEventListener('contextmenu', (event) => { if (event.pointerType === 'touch') event.preventDefault(); });
    document.addEventListener('fullscreenchange', () => {
      dispatchEvent(new Event('resize')); // the canvas has its new size only now
      _web_screen_changed(self);
    });
  },
  web_screen_can_fill: function() { return !!document.fullscreenEnabled; },
  web_screen_fills: function() { return document.fullscreenElement === Module.canvas.parentNode; },
  // The canvas's parent fills the screen, not the canvas alone, since the text fields are in it, too.
  web_screen_fill: function(self, fill) {
    const asked = fill ? Module.canvas.parentNode.requestFullscreen() : document.exitFullscreen();
    asked.catch(() => _web_screen_changed(self));
  },
});
