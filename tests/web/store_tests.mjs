// The store's window in a page.
import {inWorld, picture, until} from './steps.mjs';
import {Visitor} from './visitor.mjs';

const BUY = [672, 562]; // beside the smallest package
const ACCEPT = [380, 632], PAY = [447, 487], OK = [380, 525]; // the first below an announcement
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
        await visitor.brings(what, places, async () => (await world.turnSwitch('player', {player})).balance >= expected);
      };
      const enters = async () => {
        await until('the lobby', () => visitor.isInLobby());
        await visitor.brings('the store', [[322, 21]], () => visitor.isHandOver(...BUY));
      };
      const buys = async (credits, what, button) => {
        await enters();
        await visitor.brings(`the payment of ${what}`, [button], () => visitor.isHandOver(...PAY));
        await earns(credits, what, PAY);
        await visitor.brings('the lobby again', [OK, CROSS], () => visitor.isInLobby());
      };
      await buys(500_000, 'a package', BUY);
      await opens(1400);
      await buys(1_000_000, 'a gift card', [110, 650]);

      await world.turnSwitch('config', {sale: true, banner: true});
      await opens(1400);
      await until('the lobby', () => visitor.isInLobby());
      await visitor.brings('the announcement', [[322, 21]], () => visitor.isHandOver(...ACCEPT));
      await picture(browser, 'hosted-announcement');
      await visitor.brings('the store', [ACCEPT], () => visitor.isHandOver(...BUY));
      await picture(browser, 'hosted-store');
      await visitor.brings('a place for the code', [[110, 624]], "document.activeElement.tagName === 'INPUT'");
      await browser.send('Input.imeSetComposition', {text: 'PRACTICE', selectionStart: 8, selectionEnd: 8});
      await browser.press('Enter', 13); // as the key "Go" of a phone, whose keyboard may still be at the word
      await until('he has left the field', () => browser.run("document.activeElement.tagName !== 'INPUT'"));
      await visitor.brings('a gift', [[380, 466]], () => visitor.isHandOver(...OK)); // if the key came too early for the button
      await earns(25_000, 'its credits', OK);
      await opens(1400);
      await until('the lobby', () => visitor.isInLobby());
      const {balance} = await world.turnSwitch('player', {player});
      if (balance !== expected) throw new Error(`${balance} credits, not ${expected}`);
      if (browser.errors.length) throw new Error(browser.errors.join('\n'));
    }),
};
