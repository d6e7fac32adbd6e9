// How the page around the game lets its player in.
import {inWorld, picture, until} from './steps.mjs';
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

const RETRY = [380, 525]; // "Try again", with or without the lobby behind it

// The page goes wrong in each way in turn. The prompt comes each time, and its button asks the page anew.
async function bear(visitor, functions) {
  const {browser} = visitor;
  for (const name of functions)
    for (const manner of ['answers nothing', 'throws', 'is silent']) {
      await browser.run(`manners = {${name}: '${manner}'}, before = asked`);
      await visitor.pressesUntil('the page is asked', [RETRY], 'asked > before');
      if (manner === 'is silent') {
        await until('he waits', async () => !await visitor.canPress(...RETRY));
        await browser.run('ahead += 31000');
      }
      await until(`a prompt, since ${name} ${manner}`, () => visitor.canPress(...RETRY));
    }
}

export const LOGIN_TESTS = {
  'web: a member of the social network plays at once, also after a lost link and an expired token, however his page answers': (browser) =>
    inWorld(async (world) => {
      const visitor = new Visitor(browser);
      await browser.resize(760, 900);
      await browser.send('Page.addScriptToEvaluateOnNewDocument', {source: MANNERS});
      await visitor.visits(world.address + 'friends.html');
      const first = await visitor.account();
      await browser.run("document.querySelector('header button').click()"); // "Be somebody else"
      await until('another player', async () => await visitor.account() !== first);
      const player = await visitor.account();
      await visitor.visits(world.address + 'friends.html');
      await until('the lobby', () => visitor.isInLobby());
      if (await visitor.account() !== player) throw new Error('after a reload he is somebody else');

      await world.turnSwitch('social', {expire: true});
      await world.turnSwitch('link', {player, do: 'close'});
      await until('a prompt', () => visitor.canPress(...RETRY));
      await bear(visitor, ['getDomainPublic', 'getAuthResponse', 'getUserProfile']);
      await browser.run("manners = {getDomainPublic: 'is late', getAuthResponse: 'is late', getUserProfile: 'is late', getCurrency: 'is silent'}");
      await visitor.press(...RETRY);
      await until('the lobby again', () => visitor.isInLobby());
      if (await visitor.account() !== player) throw new Error('after the lost link he is somebody else');
      for (const manner of ['throws', 'answers nothing']) { // nobody needs the currency to play
        await world.turnSwitch('social', {expire: true});
        await world.turnSwitch('link', {player, do: 'close'});
        await until('a prompt', () => visitor.canPress(...RETRY));
        await browser.run(`manners = {getCurrency: '${manner}'}, before = asked`);
        await visitor.pressesUntil('the lobby again', [RETRY], () => visitor.isInLobby());
        if (await browser.run('asked < before + 4')) throw new Error('the page was not asked for all');
      }
    }),

  'web: the maker\'s portal has its own log-in, password and log-out, and the game asks for none of them': (browser) =>
    inWorld(async (world) => {
      const visitor = new Visitor(browser), settings = [726, 21], email = 'ann@home.example';
      await browser.resize(1400, 900);
      await browser.send('Page.addScriptToEvaluateOnNewDocument', {source: MANNERS});
      await visitor.visits(world.address + 'portal.html');
      await visitor.isAsked('Log in');
      await visitor.answers('New account', {email, password: 'the first one'});
      await browser.run("manners = {login: 'is silent'}");
      await until('the page is asked', () => browser.run('asked > 0'));
      await until('he waits', async () => !await visitor.canPress(...RETRY));
      await browser.run('ahead += 31000');
      await until('a prompt', () => visitor.canPress(...RETRY));
      await bear(visitor, ['login']);
      await browser.run("manners = {login: 'is late'}");
      await visitor.press(...RETRY);
      await until('the lobby', () => visitor.isInLobby());
      const player = await visitor.account();
      await picture(browser, 'hosted-portal');
      await visitor.isAsked('Terms of Use', [271, 619]);
      await visitor.answers('Close');
      if (await visitor.canPress(90, 695)) throw new Error('outside the social network there are friends');

      await visitor.visits(world.address + 'portal.html');
      await until('the lobby, without a question', () => visitor.isInLobby());
      await browser.run("localStorage.account = JSON.stringify(['ben@home.example', 'secret', 'Nolvar_Token'])"); // in another tab
      await visitor.isAsked('Password', settings, [635, 180]);
      await visitor.answers('Change', {password: 'the first one', wanted: 'the second one'});
      await until('it is changed', () => browser.run("dialog.open && dialog.innerText.includes('the new one counts')"));
      await visitor.answers('Close');
      await visitor.isAsked('Log in', [635, 205]); // "LOG OUT": the settings are still open
      await visitor.answers('Log in', {email, password: 'the second one'});
      if (await visitor.account() !== player) throw new Error('he is somebody else');
    }),
};
