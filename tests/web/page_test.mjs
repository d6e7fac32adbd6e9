// usage: page_test.mjs BUILD [--test-case=*WORD*]    the pages in the folder BUILD, as a browser shows them
import {mkdir, writeFile} from 'node:fs/promises';
import {join} from 'node:path';
import {Browser} from './browser.mjs';
import {PracticeWorld} from './practice_world.mjs';
import {serve} from './server.mjs';

const [build, filter = '--test-case=**'] = process.argv.slice(2);
const pause = (milliseconds) => new Promise((done) => setTimeout(done, milliseconds));

async function until(what, condition, seconds = 60) {
  for (const end = Date.now() + seconds * 1000; Date.now() < end; await pause(50))
    if (await condition()) return;
  throw new Error(`after ${seconds} s still not: ${what}`);
}

const TESTS = {
  'web: the game starts, and a click on "guest" brings the player in, without an error': async (browser) => {
    const world = await PracticeWorld.start(build);
    try {
      await browser.open(world.address);
      await until('first frame', () => browser.run("performance.getEntriesByName('first frame').length > 0"));
      await until('a guest who is in', async () => {
        await browser.click(772, 310); // "Log in with a guest account", once it is there
        await pause(500);
        await browser.click(350, 505); // "OK", at an end of it that has nothing below while the notice is not there
        return browser.run("performance.getEntriesByType('resource').some(({name}) => name.includes('accountId='))");
      });
      await pause(1000);
      await mkdir('build/pictures', {recursive: true});
      await writeFile('build/pictures/page.png', await browser.screenshot());
      if (browser.errors.length) throw new Error(browser.errors.join('\n'));
    } finally {
      await world.end();
    }
  },

  'web: requests, connections, lasting files, touches and a lost graphics context': async (browser) => {
    const server = await serve([join(build, 'tests/web')]);
    const address = `http://127.0.0.1:${server.address().port}/`;
    const expected = ['visit I', 'context restored', 'good: 200 good', 'missing: 404 no such card', 'cut: 0 ', 'silent: 0 ', 'large: 0 ',
      'echo: 200 POST value body', 'connection 0: open', 'connection 1: refused', 'received fr', 'received ame', 'closed'];
    const page = `${address}platform_page.html?server=${encodeURIComponent(address)}`;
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

const word = filter.replace('--test-case=', '').replaceAll(/[*\\]/g, '').toLowerCase();
const names = Object.keys(TESTS).filter((name) => name.toLowerCase().includes(word));
let failed = 0;
for (const name of names) {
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
// The words that the other test programs end with.
console.log(`test cases: ${names.length} | ${names.length - failed} passed | ${failed} failed`);
process.exit(failed ? 1 : 0);
