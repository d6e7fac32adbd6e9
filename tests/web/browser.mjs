// A headless Chromium, driven over its own debugging pipe: no further package is needed.
import {spawn} from 'node:child_process';
import {mkdir, mkdtemp, rm, writeFile} from 'node:fs/promises';
import {tmpdir} from 'node:os';
import {join} from 'node:path';
import {pause} from './steps.mjs';

const OPTIONS = ['--headless', '--remote-debugging-pipe', '--no-sandbox', '--no-first-run', '--disable-quic', '--disable-sync',
  '--disable-background-networking', '--disable-component-update', '--disable-gpu', '--enable-unsafe-swiftshader'];

// Before that, a page has not declared what tests ask for.
const PARSED = "document.readyState !== 'loading' || new Promise((done) => addEventListener('DOMContentLoaded', done, {once: true}))";

export class Browser {
  #process;
  #profile;
  #last = 0;
  #waiting = new Map();
  #session;

  lines = []; // what the page wrote to the console
  errors = []; // what went wrong in it
  held = 0; // answers that hold() has kept from it

  // `fonts`: a file that says which ones the machine has.
  async start(width, height, {keepsNothing = false, fonts} = {}) {
    this.#profile = await mkdtemp(join(tmpdir(), 'page-test-'));
    if (keepsNothing) { // as a person says it in the browser's settings
      await mkdir(join(this.#profile, 'Default'));
      await writeFile(join(this.#profile, 'Default/Preferences'), '{"profile": {"default_content_setting_values": {"cookies": 2}}}');
    }
    this.#process = spawn('chromium', [...OPTIONS, `--user-data-dir=${this.#profile}`], {
      stdio: ['ignore', 'ignore', 'ignore', 'pipe', 'pipe'],
      env: {
        ...process.env, // and nothing of it in the user's folders
        XDG_CONFIG_HOME: this.#profile, XDG_CACHE_HOME: this.#profile, XDG_RUNTIME_DIR: this.#profile,
        DISPLAY: undefined, // it draws without a screen, and has no WebGL if this names one that is not there
        ...fonts && {FONTCONFIG_FILE: fonts},
      },
    });
    this.#process.on('exit', () => this.#waiting.forEach(({fail}) => fail(new Error('the browser has ended'))));
    this.#read(this.#process.stdio[4]);

    const {targetId} = await this.send('Target.createTarget', {url: 'about:blank'});
    const {sessionId} = await this.send('Target.attachToTarget', {targetId, flatten: true});
    this.#session = sessionId;
    for (const domain of ['Page', 'Runtime', 'Log']) await this.send(domain + '.enable');
    await this.resize(width, height);
  }

  // `ratio`: pixels of the screen for one of the page's.
  async resize(width, height, ratio = 1) {
    await this.send('Emulation.setDeviceMetricsOverride', {width, height, deviceScaleFactor: ratio, mobile: false});
  }
  // A phone or tablet, which has a dense screen and is touched. On a real one the page does not have the whole screen.
  async becomeMobile(width, height, screenWidth = width, screenHeight = height) {
    await this.send('Emulation.setDeviceMetricsOverride', {width, height, screenWidth, screenHeight, deviceScaleFactor: 2, mobile: true});
    await this.send('Emulation.setTouchEmulationEnabled', {enabled: true, maxTouchPoints: 5});
  }

  // Messages are JSON texts with a NUL behind each.
  #read(pipe) {
    let rest = '';
    pipe.setEncoding('utf8').on('data', (text) => {
      const messages = (rest + text).split('\0');
      rest = messages.pop();
      for (const message of messages.map((one) => JSON.parse(one))) {
        const waiting = this.#waiting.get(message.id);
        this.#waiting.delete(message.id);
        if (!waiting) this.#hear(message.method, message.params);
        else if (message.error) waiting.fail(new Error(message.error.message));
        else waiting.done(message.result);
      }
    });
  }

  #hear(event, {type, args, exceptionDetails, entry}) {
    if (event === 'Fetch.requestPaused') ++this.held;
    if (event === 'Runtime.exceptionThrown') this.errors.push(exceptionDetails.exception?.description ?? exceptionDetails.text);
    if (event === 'Log.entryAdded' && entry.level === 'error') this.errors.push(`${entry.text} ${entry.url ?? ''}`);
    if (event === 'Runtime.consoleAPICalled') {
      const line = args.map((one) => one.value ?? one.description).join(' ');
      (type === 'error' ? this.errors : this.lines).push(line);
    }
  }

  send(method, params = {}) {
    const id = ++this.#last;
    this.#process.stdio[3].write(JSON.stringify({id, method, params, sessionId: this.#session}) + '\0');
    return new Promise((done, fail) => this.#waiting.set(id, {done, fail}));
  }

  // From now on the server answers for these files, and the page never gets the answer.
  async hold(urls) {
    await this.send('Fetch.enable', {patterns: urls.map((urlPattern) => ({urlPattern, requestStage: 'Response'}))});
  }

  async open(url) { await this.send('Page.navigate', {url}); }

  async run(expression) {
    const ask = (text) => this.send('Runtime.evaluate', {expression: text, awaitPromise: true, returnByValue: true}).catch((error) => {
      if (!error.message.includes('navigated')) throw error;
    });
    const answer = await ask(PARSED) && await ask(expression);
    if (!answer) return this.run(expression); // the page has just gone: the next one answers
    const {result, exceptionDetails} = answer;
    if (exceptionDetails) throw new Error(exceptionDetails.exception?.description ?? exceptionDetails.text);
    return result.value;
  }

  async click(x, y) {
    for (const type of ['mouseMoved', 'mousePressed', 'mouseReleased'])
      await this.send('Input.dispatchMouseEvent', {type, x, y, button: type === 'mouseMoved' ? 'none' : 'left', clickCount: 1});
  }

  async pointAt(x, y) {
    for (const step of [1, 0]) await this.send('Input.dispatchMouseEvent', {type: 'mouseMoved', x: x + step, y}); // the game hears only moves
  }
  // Whether something can be pressed there: the mouse becomes a hand over it.
  async canPressAt(x, y) {
    await this.pointAt(x, y);
    return await this.run('canvas.style.cursor') === 'pointer';
  }

  async tap(x, y) {
    await this.send('Input.dispatchTouchEvent', {type: 'touchStart', touchPoints: [{x, y}]});
    await this.send('Input.dispatchTouchEvent', {type: 'touchEnd', touchPoints: []});
  }

  // A finger that goes straight on, and rests before it leaves.
  async drag(from, to) {
    const touch = (type, part) => this.send('Input.dispatchTouchEvent', {type,
      touchPoints: part === undefined ? [] : [{x: from.x + (to.x - from.x) * part, y: from.y + (to.y - from.y) * part}]});
    await touch('touchStart', 0);
    for (const part of [0.2, 0.4, 0.6, 0.8, 1, 1]) {
      await touch('touchMove', part);
      await pause(50);
    }
    await touch('touchEnd');
  }

  async press(key, code) {
    const pad = code < 96 ? 'Digit' : 'Numpad';
    const place = key === ' ' ? 'Space' : /^[0-9]$/.test(key) ? pad + key : key; // on the keyboard
    for (const type of ['keyDown', 'keyUp'])
      await this.send('Input.dispatchKeyEvent', {type, key, code: place, windowsVirtualKeyCode: code, text: key === 'Enter' ? '\r' : ''});
  }

  // As by an input method, the clipboard or a password manager: without keys.
  async insert(text) { await this.send('Input.insertText', {text}); }

  async screenshot(clip) { return Buffer.from((await this.send('Page.captureScreenshot', {clip})).data, 'base64'); }

  async end() {
    if (!this.#process) return;
    const ended = new Promise((done) => this.#process.once('exit', done));
    await this.send('Browser.close').catch(() => {});
    await ended;
    await rm(this.#profile, {recursive: true, force: true, maxRetries: 5});
  }
}
