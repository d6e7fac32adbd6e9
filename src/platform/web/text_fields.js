// The page's own text fields. Each one that the game shows has an <input> or <textarea>, named by the address of its C++
// object, `self`. They all stand in one <form>, since password managers look for the name beside the password, but only the
// open one can be seen. What the game itself does to them is not reported.
mergeInto(LibraryManager['library'], {
  $fields__deps: ['$platform'],
  $fields: {
    all: {}, // by `self`
    form: null,
    isQuiet: false,
    quietly: (act) => {
      fields.isQuiet = true;
      act();
      fields.isQuiet = false;
    },
    make: () => {
      // In full screen, only what is in the canvas's parent can be seen. The form stays below the canvas, and so moves with it.
      fields.form = Module.canvas.parentNode.appendChild(document.createElement('form'));
      fields.form.style.cssText = 'all: revert; position: absolute; margin: 0';
      fields.form.onsubmit = () => false; // or the browser would load the page anew
      // The fields write in the game's font.
      document.fonts.add(new FontFace('game', FS.readFile('/package/fonts/regular.ttf')));
    },
  },

  web_field__deps: ['$fields'],
  web_field: function(self, kind) {
    const EMAIL = 1, PASSWORD = 2, LINES = 3; // as in TextInputKind
    if (!fields.form) fields.make();
    const input = fields.all[self] = document.createElement(kind === LINES ? 'textarea' : 'input');
    // As if the game drew it, whatever the page's own fields look like. A line is as high as in the game. The transition keeps the
    // browser from colouring a field that it has filled in. Before its first opening, it lies at the canvas's lower edge.
    input.style.cssText = `all: revert; position: absolute; bottom: 0; margin: 0; padding: 0; border: 0; outline: 0;
      background: none; font-family: game, sans-serif; line-height: 1.172; resize: none; overflow: hidden;
      transition: background-color 1s 9999999s; opacity: 0; pointer-events: none`;
    if (kind === PASSWORD) input.type = 'password';
    // An e-mail field stays of the type "text", since the type "email" would change what is written.
    if (kind === EMAIL) Object.assign(input, {inputMode: 'email', autocomplete: 'username', autocapitalize: 'none'});
    input.spellcheck = false;
    if (kind !== LINES) input.setAttribute('autocorrect', 'off'); // addresses and codes are no words
    input.oninput = input.oncompositionend = () => platform.withText(input.value, (copy) => _web_field_written(self, copy));
    input.onfocus = () => { if (!fields.isQuiet) _web_field_focused(self, true); };
    // Nothing is told when the whole page loses the focus: the field gets it back later.
    input.onblur = () => { if (!fields.isQuiet && document.hasFocus()) _web_field_focused(self, false); };
    input.onkeydown = (event) => {
      if (event.keyCode === 229) return; // an input method takes this key
      if ([9, 13].includes(event.keyCode)) event.preventDefault(); // Tab and Enter: the game's form knows what comes next
      _web_field_pressed(self, event.keyCode, event.ctrlKey, event.altKey, event.shiftKey, event.repeat);
    };
    fields.form.append(input);
  },
  web_field_drop__deps: ['$fields'],
  web_field_drop: function(self) {
    const input = fields.all[self];
    delete fields.all[self];
    fields.quietly(() => input.remove());
  },

  // The place is in window pixels. On a dense screen several of them make one pixel of the page.
  web_field_open__deps: ['$fields'],
  web_field_open: function(self, x, y, width, height, size, colour, centred) {
    const input = fields.all[self], canvas = Module.canvas, ratio = canvas.width / canvas.clientWidth;
    const place = canvas.getBoundingClientRect(), form = fields.form.getBoundingClientRect();
    const [left, top, wide, high, font] = [x + (place.x - form.x) * ratio, y + (place.y - form.y) * ratio, width, height, size]
      .map((pixels) => pixels / ratio + 'px');
    const color = '#' + colour.toString(16).padStart(6, '0');
    Object.assign(input.style, {left, top, width: wide, height: high, fontSize: font, textAlign: centred ? 'center' : 'start',
      color, webkitTextFillColor: color, opacity: 1, pointerEvents: 'auto'});
    if (document.activeElement !== input) fields.quietly(() => input.focus());
  },
  web_field_close__deps: ['$fields'],
  web_field_close: function(self) {
    const input = fields.all[self];
    Object.assign(input.style, {opacity: 0, pointerEvents: 'none'});
    if (document.activeElement === input) fields.quietly(() => Module.canvas.focus({preventScroll: true}));
  },
  web_field_set__deps: ['$fields'],
  web_field_set: function(self, text) {
    const input = fields.all[self], wanted = UTF8ToString(text);
    if (input.value !== wanted) input.value = wanted; // only if needed, since it moves the caret
  },
});
