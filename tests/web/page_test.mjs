// usage: page_test.mjs BUILD [--test-case=*WORD*]    the pages in the folder BUILD, as a browser shows them
import {join} from 'node:path';
import {Browser} from './browser.mjs';
import {HOSTED_TESTS} from './hosted_tests.mjs';
import {LOGIN_TESTS} from './login_tests.mjs';
import {serve} from './server.mjs';
import {STORE_TESTS} from './store_tests.mjs';
import {choice, hasAsked, inWorld, pause, picture, until} from './steps.mjs';

const [build, filter = '--test-case=**'] = process.argv.slice(2);

const TESTS = {
  'web: the game starts whatever a link wants it to ask, and a click on "guest" brings the player in, without an error': (browser) =>
    inWorld(async (world) => {
      await browser.open(world.address + '?server=http://127.0.0.1:1/&soslog=127.0.0.1:1');
      await until('a guest who is in', async () => {
        await browser.click(772, 310); // "Play with a guest account", once it is there
        await pause(500);
        await browser.click(350, 505); // "OK", at an end of it that has nothing below while the notice is not there
        return browser.run(hasAsked('accountId='));
      });
      await pause(1000);
      await picture(browser, 'page');
      if (browser.errors.length) throw new Error(browser.errors.join('\n'));
    }),

  'web: the first visit loads little, the next one hardly anything, and an untouched page asks for no frame': (browser) =>
    inWorld(async (world) => {
      for (const [ratio, most] of [[2, 3300], [1, 1800]]) {
        await browser.send('Network.clearBrowserCache');
        await browser.resize(960, 640, ratio);
        for (const limit of [most, 50]) {
          const size = await choice(browser, world.address);
          if (!(size > 0 && size <= limit)) throw new Error(`at ratio ${ratio} ${size} KB came, not at most ${limit}`);
          await until('all that comes later', () => browser.run(hasAsked('GameLoaderLoop')));
        }
      }
      await pause(2000);
      await browser.run('const ask = requestAnimationFrame; asked = 0; requestAnimationFrame = (call) => { ++asked; return ask(call); }');
      await pause(5000);
      const asked = await browser.run('asked');
      if (asked) throw new Error(`${asked} frames`);
      await browser.resize(960, 640, 2);
      await browser.send('Emulation.setEmulatedMedia', {media: 'screen'}); // only then the page hears of it, as on another screen
      await until('a sharper picture', () => browser.run('canvas.width === 1920'), 5);
      await until('sharper art', () => browser.run(hasAsked('_x2_')), 5);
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
      await until('a keyboard', async () => {
        await browser.tap(480, 275); // "E-mail"
        return browser.run("document.activeElement.autocomplete === 'username'");
      });
      await browser.insert('ann');
      await browser.send('Input.imeSetComposition', {text: 'han', selectionStart: 3, selectionEnd: 3});
      await browser.insert('漢é@home.example');
      await browser.press('Tab', 9);
      await browser.insert(password);
      await picture(browser, 'page-form');
      await browser.press('Enter', 13);
      await until('the player is in', () => browser.run(hasAsked('accountId=')));
    }),

  'web: one sentence says why the game does not start': async (browser) => {
    const server = await serve([join(build, 'src')]);
    await browser.send('Network.enable');
    const says = (words) => until(words, () => browser.run(`document.getElementById('loading')?.innerText.includes('${words}')`), 20);
    for (const missing of ['js', 'wasm', 'data']) {
      await browser.send('Network.setBlockedURLs', {urls: [`*.${missing}`]});
      await browser.open(`http://127.0.0.1:${server.address().port}/`);
      await says('check your connection');
    }
    await browser.send('Network.setBlockedURLs', {urls: []});
    await browser.send('Page.addScriptToEvaluateOnNewDocument', {source: 'HTMLCanvasElement.prototype.getContext = () => null'});
    await browser.open(`http://127.0.0.1:${server.address().port}/`);
    await says('WebGL');
    await picture(browser, 'page-failure');
  },

  'web: requests, connections, lasting files, touches and a lost graphics context': async (browser) => {
    const server = await serve([join(build, 'tests/web')]);
    const address = `http://127.0.0.1:${server.address().port}/`;
    const expected = ['visit I', 'context restored', 'good: 200 good', 'missing: 404 no such card', 'cut: 0 ', 'silent: 0 ', 'large: 0 ',
      'echo: 200 POST value body', 'connection 0: open', 'connection 1: refused', 'connection 2: refused', 'received fr', 'received ame', 'closed', 'heard hello'];
    const page = `${address}platform_page.html`;
    await browser.send('Page.addScriptToEvaluateOnNewDocument', {source: `viewer = new BroadcastChannel('videopoker-viewer');
      viewer.onmessage = ({data}) => console.log('heard ' + data);`});
    await browser.open(page);
    await until('all reports', () => browser.lines.length >= expected.length);
    await browser.open(page);
    await until('the second visit', () => browser.lines.includes('visit II'));
    await browser.tap(300, 200);
    await browser.click(400, 200);
    for (const line of ['pointer 1 ended at 300', 'pointer 0 ended at 400']) await until(line, () => browser.lines.includes(line));
    // Another tab adds to the file, then this one: neither undoes the other.
    await until('it is saved', () => browser.run('!platform.saving'));
    const visits = () => Math.max(...browser.lines.map((line) => /^visit (I+)$/.exec(line)?.[1].length ?? 0));
    const before = visits();
    await browser.run("document.body.append(Object.assign(document.createElement('iframe'), {src: location.href}))");
    await until('the other tab', () => visits() === before + 1);
    await until('word of it', async () => await browser.run("FS.readFile('/storage/some/visits').length") === before + 1, 10);
    await browser.click(401, 200);
    await until('what both have written', () => visits() === before + 2);
    const first = browser.lines.slice(0, expected.length);
    if (first.sort().join('\n') !== expected.sort().join('\n')) throw new Error(`the page said:\n${first.join('\n')}`);
  },
};

Object.assign(TESTS, HOSTED_TESTS(build), LOGIN_TESTS, STORE_TESTS);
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
