// Phones and tablets: there are only fingers, and little room.
import {inWorld, picture, seesPicture, until} from './steps.mjs';
import {Visitor} from './visitor.mjs';

const DEVICES = {upright: [360, 664, 360, 740], sideways: [740, 304, 740, 360], tablet: [1024, 768]}; // the page, and the screen

// Of four twos, which the game holds by itself, his finger gives one back: so he wins, but less. A slow machine may miss that.
async function playsHand(visitor, world, player, button, firstCard) {
  await until('a win without the card that his finger has given back', async () => {
    const {balance: before} = await world.turnSwitch('player', {player, cards: [0, 13, 26, 39, 5]});
    const wins = async () => (await world.turnSwitch('player', {player})).balance - before;
    await visitor.presses('cards', button, () => visitor.canPress(...firstCard));
    await seesPicture(visitor.browser);
    await visitor.press(...firstCard);
    await visitor.presses('a draw', button, async () => !await visitor.canPress(...firstCard));
    await visitor.pressesUntil('a win', [button], async () => await wins() > 0);
    return await wins() <= 100_000;
  });
}

// A page with nothing but the game, which is made for a device that is held sideways.
class Phone extends Visitor {
  constructor(browser, [width, height]) {
    super(browser, true);
    const scale = Math.max(960 / Math.max(width, height), 640 / Math.min(width, height));
    [this.width, this.height] = [Math.max(width, height) * scale, Math.min(width, height) * scale];
  }
  async place(x, y) {
    const [width, height] = await this.browser.run('[canvas.clientWidth, canvas.clientHeight]');
    const scale = Math.min(width / this.width, height / this.height);
    return {x: width / 2 + (x - this.width / 2) * scale, y: height / 2 + (y - this.height / 2) * scale};
  }
}

async function checkHint(browser, device) {
  const asks = await browser.run("getComputedStyle(document.getElementById('turn')).display === 'block'");
  if (asks !== (device === 'upright')) throw new Error(`${device}: he is ${asks ? '' : 'not '}asked to turn it`);
}

const asGuest = (page, enters) => (browser) =>
  inWorld(async (world) => {
    const visitor = new Visitor(browser, true);
    for (const [device, size] of Object.entries(DEVICES)) {
      await browser.becomeMobile(...size);
      if (device === 'sideways') // the last page has been turned
        await until('the buttons below the cards', async () => (await visitor.place(685, 590)).y < size[1]);
      await visitor.visits(`${world.address}${page}.html?gameId=8`);
      await enters(visitor, device);
      const player = await visitor.account(), button = [685, 565];
      await visitor.pressesUntil('a table', [[600, 400]], () => visitor.canPress(...button));
      await playsHand(visitor, world, player, button, [83, 420]);
      await picture(browser, `phone-${page}-${device}`);
      await checkHint(browser, device);
    }
    if (browser.errors.length) throw new Error(browser.errors.join('\n'));
  });

export const PHONE_TESTS = {
  'web: fingers play the game in a page of its own, on a phone in both positions and on a tablet': (browser) =>
    inWorld(async (world) => {
      for (const [device, size] of Object.entries(DEVICES)) {
        const phone = new Phone(browser, device === 'upright' ? DEVICES.sideways : size);
        const {width, height} = phone, button = [width - 112, height - 58];
        await browser.becomeMobile(...size);
        await phone.visits(world.address + '?gameId=8');
        const guest = [width / 2 + 291, height / 2 - 10], ok = [width / 2 - 130, height / 2 + 176]; // where nothing can be pressed before the notice is there
        await phone.pressesUntil('a table', [guest, ok], () => phone.canPress(...button));
        const firstCard = [97 + Math.max(0, width - 1138) / 2, height / 2 + 30]; // on a long phone they lie in the middle
        await playsHand(phone, world, await phone.account(), button, firstCard);
        await picture(browser, `phone-alone-${device}`);
        await checkHint(browser, device);
        if (device !== 'upright') continue;
        // This browser cannot turn, and a real one does it only for a page that fills the screen.
        await browser.run('screen.orientation.lock = async (way) => { turned = document.fullscreenElement && way; }');
        await browser.tap(180, 560); // the hint, for phones that are set to stay upright
        await until('a turned page', () => browser.run("self.turned === 'landscape'"));
        await browser.run('document.exitFullscreen()');
        await browser.becomeMobile(360, 384, 360, 740); // in some browsers a keyboard takes the rest, and the hint would lie on the game
        await checkHint(browser, 'above a keyboard');
        await browser.becomeMobile(...DEVICES.sideways);
        await until('the table, as wide as the turned phone', () => phone.canPress(...button));
        await picture(browser, 'phone-alone-turned');
      }
      if (browser.errors.length) throw new Error(browser.errors.join('\n'));
    }),
  'web: fingers play the game as the guest of a social network, and scroll its page': asGuest('friends', () => {}),
  'web: fingers play the game as the guest of the maker\'s portal, and scroll its page': asGuest('portal', async (visitor, device) => {
    if (device !== 'upright') return; // he is known by now
    await visitor.isAsked('Log in');
    await visitor.answers('New account', {email: 'ann@home.example', password: 'a long password'});
  }),
  'web: a finger on a list of the game moves that, and not the page around it': (browser) =>
    inWorld(async (world) => {
      const visitor = new Visitor(browser, true), row = [500, 345];
      await browser.becomeMobile(...DEVICES.tablet);
      await visitor.visits(world.address + 'friends.html');
      await until('the lobby', () => visitor.isInLobby());
      const moves = async (what, from, to, [x, y, width, height]) => {
        const area = {...await visitor.place(x, y), width, height, scale: 1}, before = await browser.screenshot(area);
        await browser.drag(await visitor.place(...from), await visitor.place(...to));
        await until(what, async () => !before.equals(await browser.screenshot(area)));
      };
      await moves("the dots of the lobby's next page", [600, 400], [150, 400], [355, 515, 36, 22]);
      await visitor.pressesUntil("a friend's card", [[90, 695]], async () => !await visitor.isInLobby());
      await until('what he has won', () => visitor.canPress(...row));
      await moves('other wins', [500, 470], [500, 370], [620, 330, 70, 150]);
      if (await browser.run('scrollY')) throw new Error('the page has moved');
    }),
};
