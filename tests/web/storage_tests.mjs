// Browsers that keep nothing for a page: because somebody wants it so, or because their database does not answer.
import {Browser} from './browser.mjs';
import {becomesGuest, inWorld, OK, until} from './steps.mjs';
import {Visitor} from './visitor.mjs';

const FORBIDS_ALL = `BroadcastChannel = class { constructor() { throw new Error('forbidden'); } };
  for (const name of ['indexedDB', 'localStorage']) Object.defineProperty(self, name, {get: () => { throw new Error('forbidden'); }});`;
const TEXT = {x: 300, y: 240, width: 360, height: 180, scale: 1};

// Whether the game draws no frame between two of the browser's: what moves asks for the next one in each.
const IS_AT_REST = `new Promise((done) => {
  const ask = requestAnimationFrame;
  let isMoving = false;
  requestAnimationFrame = (call) => { isMoving = true; return ask(call); };
  ask(() => ask(() => { requestAnimationFrame = ask; done(!isMoving); }));
})`;

// What a new guest reads.
async function noticeFor(browser, address) {
  await browser.open(address);
  await becomesGuest(browser);
  await until('it stands still', () => browser.run(IS_AT_REST));
  return browser.screenshot(TEXT);
}

export const STORAGE_TESTS = {
  'web: at each visit the browser is asked to keep the data, unless it would ask the player': (browser) =>
    inWorld(async (world) => {
      const inNewPages = (source) => browser.send('Page.addScriptToEvaluateOnNewDocument', {source});
      await inNewPages('navigator.storage.persist = async () => { self.isAsked = true; }');
      await noticeFor(browser, world.address);
      await browser.click(...OK);
      const player = await new Visitor(browser).account();
      for (const asksPlayer of [false, true]) {
        if (asksPlayer) await inNewPages('delete Navigator.prototype.userAgentData');
        await browser.open(world.address);
        if (await new Visitor(browser).account() !== player) throw new Error('he is somebody else');
        if (!!await browser.run('self.isAsked') === asksPlayer) throw new Error(asksPlayer ? 'it asks the player' : 'it is not asked again');
      }
    }),

  'web: where nothing can be kept a new guest reads so, and everybody plays': (browser) =>
    inWorld(async (world) => {
      const kept = await noticeFor(browser, world.address);
      await browser.send('Page.addScriptToEvaluateOnNewDocument', {source: 'IDBFactory.prototype.open = () => ({})'}); // it never answers
      const lost = await noticeFor(browser, world.address);
      if (lost.equals(kept)) throw new Error('he reads that all is kept');
      await browser.send('Page.addScriptToEvaluateOnNewDocument', {source: FORBIDS_ALL});
      if (!lost.equals(await noticeFor(browser, world.address))) throw new Error('he reads something else where all is forbidden');

      const forgetful = new Browser();
      try {
        await forgetful.start(960, 640, {keepsNothing: true});
        if (!lost.equals(await noticeFor(forgetful, world.address))) throw new Error('he reads something else');
        await forgetful.click(...OK);
        const guest = new Visitor(forgetful), player = await guest.account();
        await guest.visits(world.address + 'friends.html');
        await until('the lobby of a member', () => guest.isInLobby());
        if (await guest.account() === player) throw new Error('he is still the guest');
        if (forgetful.errors.length) throw new Error(forgetful.errors.join('\n'));
      } finally {
        await forgetful.end();
      }
    }),
};
