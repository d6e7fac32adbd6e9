// What the browser does for the platform: HTTP, WebSockets, a lost graphics context. Each call names its
// C++ object by address, `self`; after its `drop` nothing is reported to it any more.
mergeInto(LibraryManager['library'], {
  $platform__deps: ['malloc', 'free'],
  $platform: {
    calls: {}, // requests and sockets that still report, by `self`

    // Lends the text to C++ for the length of the call.
    withText: (text, use) => {
      const copy = stringToNewUTF8(text);
      try {
        use(copy);
      } finally {
        _free(copy);
      }
    },
  },

  // `headers`: name and value in turn, one a line.
  web_request__deps: ['$platform'],
  web_request: function(self, method, url, headers, body, size, connectSeconds, idleSeconds) {
    const stop = new AbortController();
    platform.calls[self] = stop;
    const isWanted = () => platform.calls[self] === stop;
    let timer, tooLate;
    const within = (seconds, reason) => {
      clearTimeout(timer);
      timer = setTimeout(() => { tooLate = reason; stop.abort(); }, seconds * 1000);
    };
    const finish = (status, text) => {
      clearTimeout(timer);
      if (isWanted()) platform.withText(text, (copy) => _web_response(self, status, copy));
    };
    const lines = UTF8ToString(headers).split('\n');
    const pairs = [];
    for (let i = 0; i + 1 < lines.length; i += 2) pairs.push([lines[i], lines[i + 1]]);
    const request = {method: UTF8ToString(method), headers: pairs, signal: stop.signal};
    if (size) request.body = HEAPU8.slice(body, body + size);

    const run = async (address) => {
      if (!/^https?:/i.test(address)) throw new Error('only http and https are spoken');
      if (address.startsWith(scriptDirectory + 'package/')) address = locateFile(address); // adds the script's version
      // The browser does not tell when it has connected, so both times count as one.
      within(connectSeconds + idleSeconds, 'no answer in time');
      const response = await fetch(address, request);
      const total = Number(response.headers.get('Content-Length')) || 0;
      const reader = response.body && response.body.getReader();
      for (let loaded = 0; reader;) {
        within(idleSeconds, 'nothing came for too long');
        const {done, value} = await reader.read();
        if (done || !isWanted()) break;
        const place = _web_body(self, value.length);
        if (!place) throw new Error('the answer is too large');
        HEAPU8.set(value, place);
        loaded += value.length;
        _web_progress(self, loaded, total);
      }
      finish(response.status, Array.from(response.headers, ([name, value]) => name + ': ' + value).join('\n'));
    };
    run(UTF8ToString(url)).catch((error) => {
      stop.abort();
      finish(0, tooLate || String(error.message || error));
    });
  },

  web_socket__deps: ['$platform'],
  web_socket: function(self, host, port, isEncrypted) {
    try {
      const scheme = isEncrypted || location.protocol === 'https:' ? 'wss://' : 'ws://';
      const socket = new WebSocket(scheme + UTF8ToString(host) + ':' + port + '/');
      socket.binaryType = 'arraybuffer';
      // The browser may keep a page that the player has left, for its back button. If the socket stayed open, the server would believe
      // that the player is still there.
      addEventListener('pagehide', () => socket.close(), {once: true});
      const isWanted = () => platform.calls[self] === socket;
      socket.onopen = () => { if (isWanted()) _web_socket_opened(self); };
      socket.onclose = () => {
        if (!isWanted()) return;
        delete platform.calls[self];
        _web_socket_closed(self);
      };
      socket.onmessage = (message) => {
        if (!isWanted() || typeof message.data === 'string') return;
        const bytes = new Uint8Array(message.data);
        const copy = _malloc(bytes.length);
        HEAPU8.set(bytes, copy);
        _web_socket_received(self, copy, bytes.length);
        _free(copy);
      };
      platform.calls[self] = socket;
    } catch (error) { // the host is invalid, or this page may not reach it
      console.warn(String(error));
      _web_socket_closed(self);
    }
  },
  web_socket_send__deps: ['$platform'],
  web_socket_send: function(self, bytes, size) {
    const socket = platform.calls[self];
    if (socket && socket.readyState === WebSocket.OPEN) socket.send(HEAPU8.slice(bytes, bytes + size));
  },

  // Ends a request or a socket.
  web_drop__deps: ['$platform'],
  web_drop: function(self) {
    const call = platform.calls[self];
    delete platform.calls[self];
    if (call instanceof WebSocket) call.close();
    else if (call) call.abort();
  },

  web_send_locally: function(name, message) {
    try {
      const channel = new BroadcastChannel(UTF8ToString(name));
      channel.postMessage(UTF8ToString(message));
      channel.close();
    } catch (error) {
      console.warn('other tabs cannot be told: ' + error);
    }
  },

  // A page has a clipboard only if it came over https, or from this machine.
  web_copy: function(text) {
    if (navigator.clipboard) navigator.clipboard.writeText(UTF8ToString(text)).catch((error) => console.warn(String(error)));
  },

  // SDL hears only of the browser's window. But the page may resize the canvas, too, and a denser screen needs more pixels
  // for the same size.
  web_follow_canvas: function() {
    const tell = () => dispatchEvent(new Event('resize'));
    const followPixels = () => matchMedia(`(resolution: ${devicePixelRatio}dppx)`).addEventListener('change', () => {
      tell();
      followPixels();
    }, {once: true});
    followPixels();
    new ResizeObserver(tell).observe(Module.canvas);
  },

  // Leaves the browser's own keys to the browser, since SDL would take them. Tells when the keys go elsewhere in the page.
  web_follow_keys: function(self) {
    Module.canvas.parentNode.addEventListener('keydown', (event) => {
      // Ctrl or Alt with the key left of 1 opens the console, and Tab leads from the canvas to a text field.
      const isCommand = (event.ctrlKey || event.altKey) && event.code !== 'Backquote';
      const isOwn = /^F[0-9]/.test(event.key) || (event.key === 'Tab' && event.target === Module.canvas);
      // These keys close text fields and questions of the page. SDL would take a key that is still held then for a new press.
      const isHeld = ['Escape', 'Enter'].includes(event.key) && event.repeat;
      if (isOwn || isHeld || event.metaKey || isCommand) event.stopPropagation();
    }, true);
    // Nothing is told when the whole page loses the keys.
    Module.canvas.addEventListener('blur', () => document.hasFocus() && _web_keys_left(self));
  },

  // A finger that moves nothing in the game scrolls the page around it, and must not count as a tap then. The browser cancels its
  // pointer, but its touch goes on. Firefox cancels none that scrolls at a slant, so it also matters whether the canvas has moved.
  web_follow_fingers: function(self) {
    const began = 1, moved = 2, ended = 3, cancelled = 4; // as in PointerPhase
    let isAlone, isCancelled, scrollsPage, topBefore;
    addEventListener('pointercancel', () => { isCancelled = true; }, true);
    const follow = (type, phase) => Module.canvas.addEventListener(type, (event) => {
      const place = Module.canvas.getBoundingClientRect(), top = place.top - visualViewport.offsetTop; // as the player sees it
      if (phase === began) {
        isAlone = event.touches.length === 1;
        if (isAlone) isCancelled = false;
        scrollsPage = !event.cancelable; // such a finger only stops a page that still glides
        topBefore = top;
      }
      // Of two fingers, Firefox cancels both as soon as one stirs, though they may press two buttons. But it still lets the page
      // prevent their events, and other browsers do not.
      if (top !== topBefore || (isCancelled && (isAlone || !event.cancelable))) scrollsPage = true;
      let isUsed = phase === ended; // otherwise the browser presses a mouse there, too
      Array.from(event.changedTouches).forEach((touch) => {
        const now = scrollsPage ? cancelled : phase;
        if (_web_finger(self, touch.identifier, now, touch.clientX - place.left, touch.clientY - place.top)) isUsed = true;
      });
      if (isUsed && event.cancelable) event.preventDefault();
    });
    follow('touchstart', began);
    follow('touchmove', moved);
    follow('touchend', ended);
    follow('touchcancel', cancelled);
  },

  // SDL hears of the mouse only over the canvas, but what it drags goes on outside.
  web_follow_drags: function(self) {
    const hover = 0, moved = 2, ended = 3; // as in PointerPhase
    const follow = (type, phases) => document.addEventListener(type, ({target, button, clientX, clientY}) => {
      if (target === Module.canvas || button) return;
      const place = Module.canvas.getBoundingClientRect();
      for (const phase of phases) _web_drag(self, phase, clientX - place.left, clientY - place.top);
    });
    follow('mousemove', [moved]);
    follow('mouseup', [ended, hover]);
    // Nothing tells that a button was released over the browser's own menu, which Ctrl and a click open on a Mac.
    let isPressed = false;
    const note = (now) => ({button}) => { if (!button) isPressed = now; };
    document.addEventListener('mousedown', note(true), true);
    document.addEventListener('mouseup', note(false), true);
    document.addEventListener('mousemove', ({buttons}) => {
      if (isPressed && !(buttons & 1)) document.dispatchEvent(new MouseEvent('mouseup', {clientX: -1, clientY: -1}));
    }, true);
  },

  // For tests and the console: takes the graphics context away, and gives it back a moment later.
  web_lose_context: function() {
    const loss = GLctx.getExtension('WEBGL_lose_context');
    if (!loss) return;
    GLctx.canvas.addEventListener('webglcontextlost', () => setTimeout(() => loss.restoreContext()), {once: true});
    loss.loseContext();
  },

  // SDL calls this for each of its audio contexts. Browsers start such a context only when the player does something,
  // and a touch counts only when it ends. A phone call may stop the context again at any time.
  $autoResumeAudioContext: function(context) {
    const closed = new AbortController();
    context.onstatechange = () => { if (context.state === 'closed') closed.abort(); };
    for (const event of ['keydown', 'mousedown', 'touchend'])
      document.addEventListener(event, () => context.resume().catch(() => {}), {capture: true, signal: closed.signal});
  },

  // A browser plays what SDL gives in two pieces by turns. If the device takes more than both at once, as wireless headphones do,
  // some are heard twice and others never. So no piece is shorter than what the device takes, as far as the browser tells that.
  // SDL goes on with the same context.
  web_sound_piece: function(least) {
    const sdl = Module.SDL2 = Module.SDL2 || {}, MOST = 16384;
    if (!self.AudioContext) return least;
    if (!sdl.audioContext) autoResumeAudioContext(sdl.audioContext = new AudioContext());
    const taken = sdl.audioContext.baseLatency * sdl.audioContext.sampleRate;
    let piece = least;
    while (piece < taken && piece < MOST) piece *= 2;
    return piece;
  },

  // After SDL has closed its sound device, the browser may still ask for one more piece. If SDL has opened a new device by then, SDL
  // reads the freed memory of the old device. That happens on phones, when the player comes back from another app.
  web_sound_end: function() {
    const node = Module.SDL2 && Module.SDL2.audio && Module.SDL2.audio.scriptProcessorNode;
    if (node) node.onaudioprocess = null;
  },

  web_is_hidden: function() { return document.hidden; },
  web_mark: function(moment) { performance.mark(UTF8ToString(moment)); }, // pages wait for "first frame"
  web_can_vibrate: function() { return !!navigator.vibrate; },
  web_vibrate: function(milliseconds) { if (navigator.vibrate) navigator.vibrate(milliseconds); },
  // The new page gets no access to the game's tab.
  web_open: function(address) { window.open(UTF8ToString(address), '_blank', 'noopener'); },
  web_load_anew: function() { location.reload(); },
  web_address: function(path) { return stringToNewUTF8(scriptDirectory + UTF8ToString(path)); }, // to be freed
  web_browser: function() { return stringToNewUTF8(navigator.userAgent); }, // to be freed
});
