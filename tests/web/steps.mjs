// What the tests of the pages do again and again.
import {mkdir, writeFile} from 'node:fs/promises';
import {PracticeWorld} from './practice_world.mjs';

export const pause = (milliseconds) => new Promise((done) => setTimeout(done, milliseconds));

export async function until(what, condition, seconds = 300) { // only what fails takes so long
  for (const end = Date.now() + seconds * 1000; Date.now() < end; await pause(50))
    if (await condition()) return;
  throw new Error(`after ${seconds} s still not: ${what}`);
}

// A press counts only once the player can have seen what he presses. That needs some frames, however long a slow machine takes.
export const seesPicture = (browser) => browser.run(`new Promise((done) => {
  const draw = (left) => left ? requestAnimationFrame(() => draw(left - 1)) : done();
  draw(30);
})`);

export const hasAsked = (part) => `performance.getEntriesByType('resource').some(({name}) => name.includes('${part}'))`;

export async function inWorld(use) {
  const world = await PracticeWorld.start();
  try {
    await use(world);
  } finally {
    await world.end();
  }
}

// Until the account choice is seen: what is needed later is asked for then. Gives the size of all that came before, in KB.
export async function choice(browser, address) {
  await browser.open(address);
  await until('the account choice', () => browser.run(hasAsked('/Click.mp3')));
  return browser.run(`[...performance.getEntriesByType('navigation'), ...performance.getEntriesByType('resource')]
    .filter(({startTime}) => startTime < performance.getEntriesByType('resource').find(({name}) => name.includes('/Click.mp3')).startTime)
    .reduce((sum, {transferSize}) => sum + transferSize, 0) / 1000`);
}

const GUEST = [772, 310]; // "Play with a guest account"
export const OK = [350, 505]; // on the notice for new guests; before that is there, nothing can be pressed at this place
// Until he reads the notice.
export async function becomesGuest(browser) {
  await until('the account choice', () => browser.canPressAt(...GUEST));
  await until('a notice', async () => {
    await seesPicture(browser);
    await browser.click(...GUEST);
    return until('a notice', () => browser.canPressAt(...OK), 10).then(() => true, () => false);
  });
  await seesPicture(browser);
}

export async function picture(browser, name) {
  await mkdir('build/pictures', {recursive: true});
  await writeFile(`build/pictures/${name}.png`, await browser.screenshot());
}
