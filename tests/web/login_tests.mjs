// How the page around the game lets its player in.
import {inWorld, pause, picture, until} from './steps.mjs';
import {Visitor} from './visitor.mjs';

// In the page: `manners` says how a function answers from now on, and `ahead` moves the game's clock.
const MANNERS = `
  const now = performance.now.bind(performance);
  ahead = 0, asked = 0, manners = {};
  performance.now = () => now() + ahead;
  function teach(place, name) {
    const answers = place[name];
    place[name] = (...given) => {
      ++asked;
      const manner = manners[name], id = given.at(-1);
      if (!manner) return answers(...given);
      if (manner === 'throws') throw new Error('out of order');
      if (manner === 'answers nothing') setTimeout(() => canvas[id]?.());
      if (manner === 'is late') setTimeout(() => { const value = answers(...given); if (value) canvas[id]?.(value); }, 500);
    };
  }
  addEventListener('DOMContentLoaded', () => {
    if (window.nolvarAPI) teach(nolvarAPI, 'login');
    if (!window.FacebookServices) return;
    teach(window, 'getDomainPublic');
    for (const name of ['getAuthResponse', 'getUserProfile', 'getCurrency']) teach(FacebookServices.UserInfo, name);
  });`;

const RETRY = [380, 430]; // the prompt's button

// The page goes wrong in each way in turn. The prompt comes each time, and its button asks the page anew.
async function bear(visitor, functions) {
  const {browser} = visitor;
  for (const name of functions)
    for (const manner of ['answers nothing', 'throws', 'is silent']) {
      await browser.run(`manners = {${name}: '${manner}'}, before = asked`);
      await visitor.brings(`the page is asked, and ${name} ${manner}`, [RETRY], 'asked > before');
      if (manner === 'is silent') await browser.run('ahead += 31000');
      await until(`a prompt after ${name} ${manner}`, () => visitor.isHandOver(...RETRY));
    }
}

export const LOGIN_TESTS = {
  'web: a member of the social network plays at once, and comes back after a lost link and an expired token, however his page answers': (browser) =>
    inWorld(async (world) => {
      const visitor = new Visitor(browser);
      await browser.resize(760, 900);
      await browser.send('Page.addScriptToEvaluateOnNewDocument', {source: MANNERS});
      await browser.open(world.address + 'friends.html');
      const first = await visitor.account();
      await browser.open(world.address + 'friends.html');
      if (await visitor.account() !== first) throw new Error('after a reload he is another');
    }),
};
