// The game in a page of somebody else, which does only what every page must: see data/README.md.
import {inWorld, picture, seesPicture, until} from './steps.mjs';
import {Visitor} from './visitor.mjs';

// It lies in another folder than the game, and has its own looks. Its visitor has an account at the portal, but not in the social
// network, whose functions it has, too.
const PAGE = `<!doctype html><link rel="icon" href="data:,">
  <style>form { padding: 20px; background: #fff } input { display: block; width: 100%; padding: 9px; background: #fff; color: #000 }</style>
  <div style="width: 760px; height: 830px; margin: 30px auto"><canvas id="canvas"></canvas></div>
  <script>
    const email = 'ann@home.example', password = 'a long password';
    const ask = async (path, body) => (await fetch('/accountService/' + path + '?X_ApplicationToken=' + btoa('practice'.repeat(10)),
      {method: 'POST', body: JSON.stringify(body)})).json();
    window.getDomainPublic = () => location.hostname;
    window.FacebookServices = {UserInfo: {getAuthResponse: async (call) => canvas[call](null)}};
    window.nolvarAPI = {login: async (call) => {
      await ask('v1/accounts', {accountTypeId: 1, externalId: email, emailAddress: email, externalPassword: password});
      canvas[call](await ask('v2/login', {identifier: email, context: password, loginType: 'Nolvar_User'}), location.hostname);
    }};
    var Module = {arguments: ['--hosted', '--server=' + location.origin]};
  </script>
  <script src="/videopoker.js"></script>`;

const TO_STORE = [322, 21], PROMO_CODE = [110, 610], OK = [380, 525], CROSS = [724, 74]; // the last two as in store_tests.mjs
const LOGO = [20, 2, 110, 36], BUTTON = [685, 565], FIRST_CARD = [83, 420];

export const STRANGER_TESTS = {
  'web: in a page that does only what every page must, a visitor plays a hand, writes in a field, and goes on after a lost graphics context': (browser) =>
    inWorld(async (world) => {
      const visitor = new Visitor(browser);
      await browser.resize(1000, 900);
      await visitor.visits(world.address + 'login/forgotPassword');
      await browser.run(`document.write(${JSON.stringify(PAGE)}), document.close()`);
      await until('the lobby', () => visitor.isInLobby());
      const player = await visitor.account(), balance = async () => (await world.turnSwitch('player', {player})).balance;
      const before = await balance();

      await visitor.pressesUntil('the store', [TO_STORE], () => visitor.canPress(...CROSS));
      await visitor.pressesUntil('a place for the code', [PROMO_CODE], "document.activeElement.tagName === 'INPUT'");
      await browser.insert('PRACTICE');
      await seesPicture(browser); // with the form's button
      await picture(browser, 'stranger-field');
      const [isInside, back] = await browser.run(`[document.activeElement.getBoundingClientRect().bottom < canvas.getBoundingClientRect().bottom,
        getComputedStyle(document.activeElement).backgroundColor]`);
      if (!isInside || back !== 'rgba(0, 0, 0, 0)') throw new Error(`the field is ${isInside ? back : 'outside of the game'}`);
      const place = () => browser.run('document.activeElement.getBoundingClientRect().x - canvas.getBoundingClientRect().x');
      const usual = await place();
      await browser.resize(1200, 900); // the game moves to the new middle
      if (await place() !== usual) throw new Error('the field stays where the game was');
      await browser.resize(1000, 900);
      await browser.press('Enter', 13);
      await visitor.pressesUntil('his gift', [OK], async () => await balance() > before);
      await visitor.pressesUntil('the lobby again', [OK, CROSS], () => visitor.isInLobby());

      await visitor.opensGame();
      const plays = async (what) => {
        await visitor.presses('cards', BUTTON, () => visitor.canPress(...FIRST_CARD));
        await seesPicture(browser);
        await until('the draw', async () => {
          await browser.press(' ', 32); // a slow machine may miss it
          return until('it', async () => !await visitor.canPress(...FIRST_CARD), 10).then(() => true, () => false);
        });
        await picture(browser, `stranger-${what}`);
        const isBlank = (await visitor.look(...LOGO)).length < 1000; // a picture of a single colour is short
        if (isBlank) throw new Error(`${what}: only what has changed can be seen`);
      };
      await plays('table');
      await browser.run('_web_lose_context()');
      await until('the graphics context again', () => browser.run("!canvas.getContext('webgl').isContextLost()"));
      await plays('table-again');
      if (browser.errors.length) throw new Error(browser.errors.join('\n'));
    }),
};
