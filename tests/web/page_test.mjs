#!/usr/bin/env node
// usage: page_test.mjs FOLDER [--test-case=*WORD*]    the page in FOLDER, as a person meets it in a browser
import {mkdir, readFile, writeFile} from 'node:fs/promises';
import {createServer} from 'node:http';
import {extname, join} from 'node:path';
import {Browser} from './browser.mjs';

const NAME = 'web: the page draws its first frame, answers a click and reports no error';
const TYPES = {'.html': 'text/html', '.js': 'text/javascript', '.wasm': 'application/wasm'};
const [folder, filter = '--test-case=**'] = process.argv.slice(2);

async function serve() {
  const server = createServer(async ({url}, response) => {
    const path = new URL(url, 'http://page').pathname.replace(/\/$/, '/index.html');
    try {
      const body = await readFile(join(folder, path));
      response.writeHead(200, {'Content-Type': TYPES[extname(path)] ?? 'application/octet-stream'}).end(body);
    } catch {
      response.writeHead(404).end();
    }
  });
  await new Promise((ready) => server.listen(0, '127.0.0.1', ready));
  return server;
}

const pause = (milliseconds) => new Promise((done) => setTimeout(done, milliseconds));

async function until(what, condition, seconds = 30) {
  for (const end = Date.now() + seconds * 1000; Date.now() < end; await pause(50))
    if (await condition()) return;
  throw new Error(`after ${seconds} s still not: ${what}`);
}

async function test() {
  const server = await serve();
  const browser = await Browser.start(960, 640);
  const errors = [];
  browser.on((event, {type, args, exceptionDetails, entry}) => {
    if (event === 'Runtime.exceptionThrown') errors.push(exceptionDetails.exception?.description ?? exceptionDetails.text);
    if (event === 'Runtime.consoleAPICalled' && type === 'error') errors.push(args.map((one) => one.value ?? one.description).join(' '));
    if (event === 'Log.entryAdded' && entry.level === 'error') errors.push(`${entry.text} ${entry.url}`);
  });
  try {
    await browser.send('Page.navigate', {url: `http://127.0.0.1:${server.address().port}/`});
    await until('first frame', () => browser.run("performance.getEntriesByName('first frame').length > 0"));
    const before = await browser.screenshot();
    await browser.click(480, 320);
    await until('another picture after the click', async () => !before.equals(await browser.screenshot()));
    await mkdir('build/pictures', {recursive: true});
    await writeFile('build/pictures/page.png', await browser.screenshot());
    const start = await browser.run("Math.round(performance.getEntriesByName('first frame')[0].startTime)");
    console.log(`first frame after ${start} ms`);
  } catch (error) {
    errors.push(error.stack);
  } finally {
    await browser.end();
    server.close();
  }
  return errors;
}

const word = filter.replace('--test-case=', '').replaceAll('*', '').toLowerCase();
const wanted = NAME.toLowerCase().includes(word);
const errors = wanted ? await test() : [];
if (errors.length) console.log([`TEST CASE:  ${NAME}`, ...errors].join('\n'));
// The same words as the other test programs end with.
console.log(`test cases: 1 | ${wanted && !errors.length ? 1 : 0} passed | ${errors.length ? 1 : 0} failed`);
process.exit(errors.length ? 1 : 0);
