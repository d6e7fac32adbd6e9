// A headless Chromium, driven over its own debugging pipe: no further package is needed.
import {spawn} from 'node:child_process';
import {mkdtemp, rm} from 'node:fs/promises';
import {tmpdir} from 'node:os';
import {join} from 'node:path';

const OPTIONS = ['--headless', '--remote-debugging-pipe', '--no-sandbox', '--no-first-run', '--disable-quic', '--disable-sync',
  '--disable-background-networking', '--disable-component-update', '--disable-gpu', '--enable-unsafe-swiftshader'];

export class Browser {
  #process;
  #profile;
  #last = 0;
  #waiting = new Map();
  #listeners = [];
  #session;

  static async start(width, height) {
    const browser = new Browser();
    browser.#profile = await mkdtemp(join(tmpdir(), 'page-test-'));
    browser.#process = spawn('chromium', [...OPTIONS, `--window-size=${width},${height}`, `--user-data-dir=${browser.#profile}`],
      {stdio: ['ignore', 'ignore', 'ignore', 'pipe', 'pipe']});
    browser.#process.on('exit', () => browser.#waiting.forEach(({fail}) => fail(new Error('the browser has ended'))));
    browser.#read(browser.#process.stdio[4]);

    const {targetId} = await browser.send('Target.createTarget', {url: 'about:blank'});
    const {sessionId} = await browser.send('Target.attachToTarget', {targetId, flatten: true});
    browser.#session = sessionId;
    for (const domain of ['Page', 'Runtime', 'Log']) await browser.send(domain + '.enable');
    await browser.send('Emulation.setDeviceMetricsOverride', {width, height, deviceScaleFactor: 1, mobile: false});
    return browser;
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
        if (!waiting) this.#listeners.forEach((listener) => listener(message.method, message.params));
        else if (message.error) waiting.fail(new Error(message.error.message));
        else waiting.done(message.result);
      }
    });
  }

  on(listener) { this.#listeners.push(listener); }

  send(method, params = {}) {
    const id = ++this.#last;
    this.#process.stdio[3].write(JSON.stringify({id, method, params, sessionId: this.#session}) + '\0');
    return new Promise((done, fail) => this.#waiting.set(id, {done, fail}));
  }

  async run(expression) {
    const {result, exceptionDetails} = await this.send('Runtime.evaluate', {expression, awaitPromise: true, returnByValue: true});
    if (exceptionDetails) throw new Error(exceptionDetails.exception?.description ?? exceptionDetails.text);
    return result.value;
  }

  async click(x, y) {
    for (const type of ['mouseMoved', 'mousePressed', 'mouseReleased'])
      await this.send('Input.dispatchMouseEvent', {type, x, y, button: type === 'mouseMoved' ? 'none' : 'left', clickCount: 1});
  }

  async screenshot() { return Buffer.from((await this.send('Page.captureScreenshot')).data, 'base64'); }

  async end() {
    const ended = new Promise((done) => this.#process.once('exit', done));
    await this.send('Browser.close').catch(() => {});
    await ended;
    await rm(this.#profile, {recursive: true, force: true, maxRetries: 5});
  }
}
