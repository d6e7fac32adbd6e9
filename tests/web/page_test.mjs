// usage: page_test.mjs BUILD [--test-case=*WORD*]    the pages in the folder BUILD, as a browser shows them
import {mkdtemp, rm, writeFile} from 'node:fs/promises';
import {tmpdir} from 'node:os';
import {join} from 'node:path';
import {Browser} from './browser.mjs';
import {HOSTED_TESTS} from './hosted_tests.mjs';
import {LOGIN_TESTS} from './login_tests.mjs';
import {PHONE_TESTS} from './phone_tests.mjs';
import {PLAY_TESTS} from './play_tests.mjs';
import {serve} from './server.mjs';
import {STORAGE_TESTS} from './storage_tests.mjs';
import {STORE_TESTS} from './store_tests.mjs';
import {STRANGER_TESTS} from './stranger_tests.mjs';
import {becomesGuest, choice, hasAsked, inWorld, OK, pause, picture, seesPicture, until} from './steps.mjs';
import {Visitor} from './visitor.mjs';

const [build, filter = '--test-case=**'] = process.argv.slice(2);

const TESTS = {
  ...PLAY_TESTS, // first: ./play would build what somebody edits while the others run
  'web: the game starts whichever servers a link names, a click on "guest" brings the player in, and keys neither end the game nor are taken from the browser': (browser) =>
    inWorld(async (world) => {
      await browser.open(world.address + '?server=http://127.0.0.1:1/&soslog=127.0.0.1:1');
      await becomesGuest(browser);
      await browser.click(...OK);
      await until('he is in', () => browser.run(hasAsked('accountId=')));
      const isInLobby = () => browser.canPressAt(835, 596); // "COLLECT BONUS"
      await until('the lobby', isInLobby);
      await browser.run("addEventListener('keydown', (event) => { taken = new Promise((done) => setTimeout(() => done(event.defaultPrevented))); }, true)");
      await browser.press('F5', 116);
      if (await browser.run('taken')) throw new Error('the game has taken a key of the browser');
      await browser.press('Escape', 27);
      await pause(1000);
      if (!await isInLobby()) throw new Error('he is asked whether he leaves, but a page cannot end');
      await picture(browser, 'page');
      if (browser.errors.length) throw new Error(browser.errors.join('\n'));
    }),

  'web: the first visit loads little, the next one hardly anything, and an untouched page asks for no frame': (browser) =>
    inWorld(async (world) => {
      for (const [ratio, most] of [[2, 2010], [1, 1380]]) {
        await browser.send('Network.clearBrowserCache');
        await browser.resize(960, 640, ratio);
        for (const limit of [most, 15]) {
          const size = await choice(browser, world.address);
          if (!(size > 0 && size <= limit)) throw new Error(`at ratio ${ratio} ${size} KB came, not at most ${limit}`);
          await until('all that comes later', () => browser.run(hasAsked('GameLoaderLoop')));
        }
      }
      await browser.run('const ask = requestAnimationFrame; requestAnimationFrame = (call) => { ++asked; return ask(call); }');
      await until('no frame for five seconds', async () => {
        await browser.run('asked = 0');
        await pause(5000);
        return browser.run('!asked');
      });
      await browser.resize(960, 640, 2);
      await browser.send('Emulation.setEmulatedMedia', {media: 'screen'}); // only then the page hears of it, as on another screen
      await until('a sharper picture', () => browser.run('canvas.width === 1920'));
      await until('sharper art', () => browser.run(hasAsked('_x2_')));
    }),

  'web: whoever leaves the page in the middle of a hand finds his cards when he opens the game again': (browser) =>
    inWorld(async (world) => {
      const visitor = new Visitor(browser), button = [685, 565], firstCard = [83, 420];
      await browser.resize(760, 930);
      await visitor.visits(world.address + 'friends.html');
      await until('the lobby', () => visitor.isInLobby());
      await visitor.opensGame();
      await visitor.presses('cards', button, () => visitor.canPress(...firstCard));
      await browser.open(world.address + 'login/forgotPassword'); // The browser keeps the page that he leaves for its back button.
      await visitor.visits(world.address + 'friends.html');
      await until('the lobby again', () => visitor.isInLobby());
      await visitor.pressesUntil('his table', [[160, 230]], () => visitor.canPress(...button)); // an open hand stands first
      await until('his cards', () => visitor.canPress(...firstCard));
    }),

  'web: the sound comes back when a phone tells the page only at the player\'s return that he was away': (browser) =>
    inWorld(async (world) => {
      await browser.open(world.address);
      await becomesGuest(browser);
      await browser.click(...OK);
      await until('a sound', () => browser.run('!!Module.SDL2?.audio'));
      await browser.run(`before = Module.SDL2.audio.scriptProcessorNode;
        for (const hidden of [true, false]) {
          Object.defineProperty(document, 'hidden', {value: hidden, configurable: true});
          document.dispatchEvent(new Event('visibilitychange'));
        }`);
      await until('a sound again', async () => {
        await browser.click(925, 30); // the menu's button
        return browser.run('!!Module.SDL2.audio && Module.SDL2.audio.scriptProcessorNode !== before');
      });
      if (await browser.run('!!before.onaudioprocess')) throw new Error('the browser may still ask for sound from freed memory');
    }),

  'web: no file of the page comes from an older one': (browser) =>
    inWorld(async (world) => {
      await choice(browser, world.address);
      const others = await browser.run(`performance.getEntriesByType('resource').map(({name}) => name).filter((name) =>
        /videopoker|package/.test(name) && !name.endsWith(/\\?v=\\d+$/.exec(document.querySelector('script[src]').src)[0]))`);
      if (others.length) throw new Error(`the browser may have kept ${others}`);
    }),

  'web: what nobody needs yet holds neither a guest\'s login nor his table up, even if it never comes': (browser) =>
    inWorld(async (world) => {
      await browser.hold(['*.mp3*', '*_3_*', '*_4-*', '*_xp*']);
      await browser.open(world.address + '?gameId=8');
      await becomesGuest(browser);
      await until('some of it is under way', () => browser.held);
      await browser.click(...OK);
      await until('he logs in', () => browser.run(hasAsked('v2/login')));
      await until('a table', () => browser.canPressAt(850, 580));
    }),

  'web: Chinese is written in the browser\'s font, or in the game\'s own where it has none or hides what it draws': (browser) =>
    inWorld(async (world) => {
      const hides = `CanvasRenderingContext2D.prototype.getImageData = (x, y, width, height) => new ImageData(
        new Uint8ClampedArray(4 * width * height).fill(255), width, height)`;
      const folder = await mkdtemp(join(tmpdir(), 'fonts-')), fonts = join(folder, 'fonts.conf');
      await writeFile(fonts, `<fontconfig><dir>/usr/share/fonts/truetype/dejavu</dir><cachedir>${folder}</cachedir></fontconfig>`);
      const poor = new Browser();
      try {
        await poor.start(960, 640, {fonts});
        for (const [player, needsFont, source = ''] of [[browser, false], [browser, true, hides], [poor, true]]) {
          await player.send('Network.setUserAgentOverride', {userAgent: 'a browser', acceptLanguage: 'zh-CN'});
          await player.send('Page.addScriptToEvaluateOnNewDocument', {source});
          await choice(player, world.address);
          if (await player.run(hasAsked('/sans.otf')) !== needsFont) throw new Error(needsFont ? 'no font came' : 'a font came');
          await picture(player, needsFont ? 'page-chinese-own' : 'page-chinese');
        }
      } finally {
        await poor.end();
        await rm(folder, {recursive: true});
      }
    }),

  'web: whoever touches a field writes in it as in any page, and logs in with that': (browser) =>
    inWorld(async (world) => {
      const name = 'ann漢é@home.example', password = 'a long password';
      await choice(browser, world.address);
      await browser.run(`fetch('/accountService/v1/accounts?X_ApplicationToken=' + btoa('practice'.repeat(10)), {method: 'POST',
        body: JSON.stringify({accountTypeId: 1, externalId: '${name}', emailAddress: '${name}', externalPassword: '${password}'})})`);
      await until('the form', async () => {
        await browser.tap(480, 310); // "Play with Nolvar"
        return browser.run("document.querySelectorAll('form input').length === 2");
      });
      await browser.press('Tab', 9);
      await until('the first field', () => browser.run("document.activeElement.autocomplete === 'username'"));
      await until('a keyboard', async () => {
        await browser.tap(480, 275); // "E-mail"
        return browser.run("document.activeElement.autocomplete === 'username'");
      });
      await browser.insert('ann');
      await browser.send('Input.imeSetComposition', {text: 'han', selectionStart: 3, selectionEnd: 3});
      await browser.insert('漢é@home.example');
      await browser.press('Tab', 9);
      await browser.insert(password);
      const isInSecond = "document.activeElement.type === 'password'";
      const touch = (type, ...touchPoints) => browser.send('Input.dispatchTouchEvent', {type, touchPoints});
      await seesPicture(browser);
      await touch('touchStart', {x: 480, y: 275}); // "E-mail"
      await seesPicture(browser);
      if (!await browser.run(isInSecond)) throw new Error('the keyboard closes below the finger');
      await touch('touchEnd');
      await until('the first field again', () => browser.run("document.activeElement.autocomplete === 'username'"));
      await browser.press('Tab', 9);
      await until('the second field', () => browser.run(isInSecond));
      await browser.run("isAsked = false, document.activeElement.addEventListener('focus', () => { isAsked = true; })");
      await seesPicture(browser);
      await browser.tap(480, await browser.run('document.activeElement.getBoundingClientRect().bottom + 4')); // on its frame
      await until('the keyboard again, which he may have hidden', () => browser.run('isAsked && ' + isInSecond));
      await picture(browser, 'page-form');
      await seesPicture(browser);
      await browser.press('Enter', 13);
      await until('the player is in', () => browser.run(hasAsked('accountId=')));
    }),

  'web: one sentence says why the game does not start': async (browser) => {
    const server = await serve([join(build, 'src'), 'build/remote']);
    await browser.send('Network.enable');
    const says = async (words, page = '') => {
      await browser.open(`http://127.0.0.1:${server.address().port}/${page}`);
      await until(words, () => browser.run(`(document.getElementById('loading')?.innerText
        ?? document.getElementById('game').dataset.failure)?.includes('${words}')`));
    };
    for (const missing of ['js', 'wasm', 'data']) {
      await browser.send('Network.setBlockedURLs', {urls: [`*.${missing}*`]});
      await says('check your connection');
    }
    for (const [languages, words] of [['fil-PH,en', 'Hindi ma-load'], ['nl,de', 'check your connection']]) { // as in the game
      await browser.send('Network.setUserAgentOverride', {userAgent: 'a browser', acceptLanguage: languages});
      await says(words);
    }
    await browser.send('Network.setBlockedURLs', {urls: []});
    await browser.click(480, 320);
    await until('the page anew', () => browser.run("performance.getEntriesByType('navigation')[0].type === 'reload'"));
    for (const [lacks, words] of [['HTMLCanvasElement.prototype.getContext = () => null', 'WebGL'], ['delete WebAssembly.Tag', 'too old']]) {
      const {identifier} = await browser.send('Page.addScriptToEvaluateOnNewDocument', {source: lacks});
      for (const page of ['', 'friends.html', 'portal.html']) await says(words, page);
      await picture(browser, `page-failure-${words.replace(' ', '-')}`);
      await browser.send('Page.removeScriptToEvaluateOnNewDocument', {identifier});
    }
  },

  'web: a page that is too old loads its new version': (browser) =>
    inWorld(async (world) => {
      await world.turnSwitch('config', {minimumVersion: '9.0.0'});
      await browser.open(world.address);
      await until('the page anew', async () => {
        await browser.click(480, 605); // "OK"
        return browser.run("performance.getEntriesByType('navigation')[0].type === 'reload'");
      });
    }),

  'web: requests, connections, lasting files, touches and a lost graphics context': async (browser) => {
    const server = await serve([join(build, 'tests/web')]);
    const address = `http://127.0.0.1:${server.address().port}/`;
    const expected = ['visit I', 'context restored', 'good: 200 good', 'missing: 404 no such card', 'cut: 0 ', 'silent: 0 ', 'large: 0 ',
      'echo: 200 POST value body', 'connection 0: open', 'connection 1: refused', 'connection 2: refused', 'received fr', 'received ame', 'closed', 'heard hello', 'copied text'];
    const page = `${address}platform_page.html`;
    await browser.send('Page.addScriptToEvaluateOnNewDocument', {source: `viewer = new BroadcastChannel('videopoker-viewer');
      viewer.onmessage = ({data}) => console.log('heard ' + data);
      navigator.clipboard.writeText = async (text) => console.log('copied ' + text);`});
    await browser.open(page);
    await until('all reports', () => browser.lines.length >= expected.length);
    await browser.open(page);
    await until('the second visit', () => browser.lines.includes('visit II'));
    await browser.run('sound = new AudioContext(), autoResumeAudioContext(sound)');
    await browser.tap(300, 200);
    await until('a sound that began before the first tap', () => browser.run("sound.state === 'running'"));
    await browser.run('sound.suspend()'); // as a phone call does
    await browser.tap(300, 200);
    await until('the sound again', () => browser.run("sound.state === 'running'"));
    await browser.click(400, 200);
    for (const [type, x] of [['mousePressed', 200], ['mouseMoved', -50], ['mouseReleased', -60]]) // a drag that leaves the page
      await browser.send('Input.dispatchMouseEvent', {type, x, y: 200, button: 'left', buttons: 1, clickCount: 1});
    await browser.send('Input.dispatchMouseEvent', {type: 'mousePressed', x: 250, y: 200, button: 'left', buttons: 1, clickCount: 1});
    await seesPicture(browser);
    await browser.pointAt(260, 200); // the browser's menu has kept the release to itself
    for (const line of ['pointer 1 ended at 300', 'pointer 0 ended at 400', 'pointer 0 went on at -50', 'pointer 0 ended at -60', 'pointer 0 ended at -1'])
      await until(line, () => browser.lines.includes(line));
    await seesPicture(browser); // or a picture that was asked for before would serve
    await browser.run(`asked = 0, ask = requestAnimationFrame, requestAnimationFrame = (call) => { ++asked; return ask(call); };
      _web_lose_context()`);
    await until('a new picture after the graphics context was lost', () => browser.run('asked'));
    // Another tab adds to the file, then this one: neither undoes the other.
    const visits = () => Math.max(...browser.lines.map((line) => /^visit (I+)$/.exec(line)?.[1].length ?? 0));
    const before = visits();
    await browser.run("document.body.append(Object.assign(document.createElement('iframe'), {src: location.href}))");
    await until('the other tab', () => visits() === before + 1);
    await until('word of it', async () => await browser.run("FS.readFile('/storage/some/visits').length") === before + 1);
    await browser.click(401, 200);
    await until('what both have written', () => visits() === before + 2);
    await browser.send('Page.addScriptToEvaluateOnNewDocument', {source: `const tab = new BroadcastChannel('files'), {getAll} = IDBObjectStore.prototype;
      IDBObjectStore.prototype.getAll = function() { tab.postMessage({name: '/storage/early', bytes: new Uint8Array(1)}); return getAll.call(this); };
      const canvasType = HTMLCanvasElement.prototype, {getContext} = canvasType;
      canvasType.getContext = function(...given) {
        if (!this.id) return getContext.apply(this, given); // not the game's
        canvasType.getContext = getContext;
        const context = getContext.apply(this, given), loss = context.getExtension('WEBGL_lose_context');
        this.addEventListener('webglcontextlost', () => setTimeout(() => loss.restoreContext()), {once: true});
        loss.loseContext();
        return context;
      };`});
    await browser.open(page);
    await until('what another tab writes while this one starts', () => browser.run("self.FS && FS.analyzePath('/storage/early').exists"));
    await until('the graphics context that was lost before the program ran', () => browser.run("!canvas.getContext('webgl').isContextLost()"));
    const first = browser.lines.slice(0, expected.length);
    if (first.sort().join('\n') !== expected.sort().join('\n')) throw new Error(`the page said:\n${first.join('\n')}`);
  },

  'web: what a full disk refuses is kept later, and tabs in which nothing can be kept leave each other alone': async (browser) => {
    const server = await serve([join(build, 'tests/web')]);
    const reads = (line, times = 1) => until(line, () => browser.lines.filter((one) => one === line).length === times);
    const opens = async () => {
      browser.lines = [];
      await browser.open(`http://127.0.0.1:${server.address().port}/platform_page.html`);
      await reads('silent: 0 '); // its last report
    };
    await browser.send('Page.addScriptToEvaluateOnNewDocument', {source: `const every = setInterval, {put} = IDBObjectStore.prototype;
      isFull = false, setInterval = (call, time) => every(call, time / 100);
      IDBObjectStore.prototype.put = function(...file) { if (isFull) throw new Error('full'); return put.apply(this, file); };`});
    await opens();
    await browser.run('isFull = true');
    await browser.click(300, 200);
    await until('word that nothing can be kept', () => browser.run('!_web_keep_storage()'));
    await browser.run('isFull = false');
    await until('another attempt', () => browser.run('!!_web_keep_storage()'));
    await opens();
    await reads('visit III');

    await browser.send('Page.addScriptToEvaluateOnNewDocument', {source: "IDBFactory.prototype.open = () => { throw new Error('forbidden'); }"});
    await opens();
    await browser.click(300, 200);
    await reads('visit II');
    await browser.run("document.body.append(Object.assign(document.createElement('iframe'), {src: location.href}))");
    await reads('visit I', 2);
    await browser.click(300, 200);
    await reads('visit III');
  },
};

Object.assign(TESTS, HOSTED_TESTS(build), LOGIN_TESTS, PHONE_TESTS, STORAGE_TESTS, STORE_TESTS, STRANGER_TESTS);
const word = filter.replace('--test-case=', '').replaceAll(/[*\\]/g, '').toLowerCase();
const names = Object.keys(TESTS).filter((name) => name.toLowerCase().includes(word));
let failed = 0;
async function run(name) {
  const browser = new Browser();
  try {
    await browser.start(960, 640);
    await TESTS[name](browser);
  } catch (error) {
    ++failed;
    console.log(`TEST CASE:  ${name}\n${error.stack}`);
  }
  await browser.end();
}
const waiting = names.slice();
await Promise.all(Array.from({length: 3}, async () => { // side by side: each waits a lot
  while (waiting.length) await run(waiting.shift());
}));
// The words that the other test programs end with.
console.log(`test cases: ${names.length} | ${names.length - failed} passed | ${failed} failed`);
process.exit(failed ? 1 : 0);
