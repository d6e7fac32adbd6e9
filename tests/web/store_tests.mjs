// The store's window in a page.
import {inWorld, picture, seesPicture, until} from './steps.mjs';
import {Visitor} from './visitor.mjs';

const TO_STORE = [322, 21]; // in the lobby's header
const ACCEPT = [380, 632]; // below the announcement of a sale
const PACKAGE = [672, 562], GIFT_CARD = [110, 650], PROMO_CODE = [110, 624]; // in the store; PACKAGE buys the smallest one
const PAY = [447, 487]; // in the window of the device's shop
const OK = [380, 525]; // below the thanks, and below a gift
const CROSS = [724, 74]; // of the store, which stays open if the payment takes its time

export const STORE_TESTS = {
  'web: "BUY" opens the store\'s window, and credits arrive once: for a purchase, a gift card and a promo code': (browser) =>
    inWorld(async (world) => {
      const visitor = new Visitor(browser);
      const opens = (width) => browser.resize(width, 900).then(() => visitor.visits(world.address + 'friends.html'));
      await opens(760);
      const player = await visitor.account();
      let expected = 100_000;
      const earns = async (credits, what, ...places) => {
        expected += credits;
        await visitor.pressesUntil(what, places, async () => (await world.turnSwitch('player', {player})).balance >= expected);
      };
      const enters = async () => {
        await until('the lobby', () => visitor.isInLobby());
        await visitor.pressesUntil('the store', [TO_STORE], () => visitor.canPress(...PACKAGE));
      };
      const buys = async (credits, what, button) => {
        await enters();
        await visitor.pressesUntil(`the payment of ${what}`, [button], () => visitor.canPress(...PAY));
        await earns(credits, what, PAY);
        await visitor.pressesUntil('the lobby again', [OK, CROSS], () => visitor.isInLobby());
      };
      await buys(500_000, 'a package', PACKAGE);
      await opens(1400);
      await buys(5_000_000, 'a gift card', GIFT_CARD);

      await world.turnSwitch('config', {sale: true, banner: true});
      await opens(1400);
      await until('the lobby', () => visitor.isInLobby());
      await visitor.pressesUntil('the announcement', [TO_STORE], () => visitor.canPress(...ACCEPT));
      await picture(browser, 'hosted-announcement');
      await visitor.pressesUntil('the store', [ACCEPT], () => visitor.canPress(...PACKAGE));
      await picture(browser, 'hosted-store');
      await visitor.pressesUntil('a place for the code', [PROMO_CODE], "document.activeElement.tagName === 'INPUT'");
      await browser.send('Input.imeSetComposition', {text: 'PRACTICE', selectionStart: 8, selectionEnd: 8});
      await seesPicture(browser); // with the form's button
      await browser.press('Enter', 13); // as the key "Go" of a phone, whose keyboard may still be at the word
      await until('he has left the field', () => browser.run("document.activeElement.tagName !== 'INPUT'"));
      await until('a gift', () => visitor.canPress(...OK));
      await earns(25_000, 'its credits', OK);
      await opens(1400);
      await until('the lobby', () => visitor.isInLobby());
      const {balance} = await world.turnSwitch('player', {player});
      if (balance !== expected) throw new Error(`${balance} credits, not ${expected}`);
      if (browser.errors.length) throw new Error(browser.errors.join('\n'));
    }),
};
