// usage: page_test.mjs BUILD [--test-case=*WORD*]    the pages in the folder BUILD, as a browser shows them
import {mkdir, writeFile} from 'node:fs/promises';
import {join} from 'node:path';
import {Browser} from './browser.mjs';
import {serve} from './server.mjs';

const pause = (milliseconds) => new Promise((done) => setTimeout(done, milliseconds));

async function until(what, condition, seconds = 30) {
  for (const end = Date.now() + seconds * 1000; Date.now() < end; await pause(50))
    if (await condition()) return;
  throw new Error(`after ${seconds} s still not: ${what}`);
}

const TESTS = {
  'web: the game draws its first frame, answers a click and reports no error': async (browser, address) => {
    await browser.open(address);
    await until('first frame', () => browser.run("performance.getEntriesByName('first frame').length > 0"));
    const before = await browser.screenshot();
    await browser.click(480, 320);
    await until('another picture after the click', async () => !before.equals(await browser.screenshot()));
    await mkdir('build/pictures', {recursive: true});
    await writeFile('build/pictures/page.png', await browser.screenshot());
    if (browser.errors.length) throw new Error(browser.errors.join('\n'));
  },

  'web: requests, connections, lasting files, touches and a lost graphics context': async (browser, address) => {
    const expected = ['visit I', 'context restored', 'good: 200 good', 'missing: 404 no such card', 'cut: 0 ', 'silent: 0 ', 'large: 0 ',
      'echo: 200 POST value body', 'connection 0: open', 'connection 1: refused', 'received fr', 'received ame', 'closed'];
    const page = `${address}platform_page.html?server=${encodeURIComponent(address)}`;
    await browser.open(page);
    await until('all reports', () => browser.lines.length >= expected.length);
    await browser.open(page);
    await until('the second visit', () => browser.lines.includes('visit II'));
    await browser.tap(300, 200);
    await until('the end of the touch', () => browser.lines.includes('pointer 1 ended at 300'));
    const first = browser.lines.slice(0, expected.length);
    if (first.sort().join('\n') !== expected.sort().join('\n')) throw new Error(`the page said:\n${first.join('\n')}`);
  },
};

const [build, filter = '--test-case=**'] = process.argv.slice(2);
const word = filter.replace('--test-case=', '').replaceAll('*', '').toLowerCase();
const names = Object.keys(TESTS).filter((name) => name.toLowerCase().includes(word));
let failed = 0;
for (const name of names) {
  const server = await serve([join(build, 'src'), join(build, 'tests/web')]);
  const browser = new Browser();
  try {
    await browser.start(960, 640);
    await TESTS[name](browser, `http://127.0.0.1:${server.address().port}/`);
  } catch (error) {
    ++failed;
    console.log(`TEST CASE:  ${name}\n${error.stack}`);
  }
  await browser.end();
  server.close();
  server.closeAllConnections();
}
// The words that the other test programs end with.
console.log(`test cases: ${names.length} | ${names.length - failed} passed | ${failed} failed`);
process.exit(failed ? 1 : 0);
