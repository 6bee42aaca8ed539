/*
 * Renders a guest book with a signing form and a visitor counter. `book` owns the stored entries
 * and `hits` the counter, both at module level and so shared by every showing of the page. Signing
 * adds an entry to the book and refreshes the browser, and the new render reads the list again.
 */
import './guestbook.css';
import { fieldText, Guestbook } from '#kits/sites/entries.ts';
import { counterDigits, HitCounter } from '#kits/sites/hit-counter.ts';
import { onPress } from '#kits/sites/press.ts';
import { twoDigits } from '#lib/clock-text.ts';
import { escape } from '#lib/escape.ts';
import { webGif } from '#shell/icons.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import type { Site } from '#shell/sites/registry.ts';
import type { AppVoyant } from '../browser.ts';

export const guestbookStorageKey = 'orvane_voyant_guestbook';

export interface GuestbookEntry {
  name: string;
  /**
   * Finished text in month/day/year order, displayed as it stands and never parsed here.
   */
  date: string;
  message: string;
}

/**
 * Ordered from newest to oldest, to agree with `newest: 'first'` in the book.
 */
const seeds: readonly GuestbookEntry[] = [
  {
    name: 'WebMaster',
    date: '11/04/1998',
    message: 'Thank you all for visiting! The counter has passed 5000, and only half of that was me.',
  },
  {
    name: 'RetroGamer',
    date: '08/22/1998',
    message: 'Bought a game in the new store and it installed just fine. My mother says the phone bill did not.',
  },
  {
    name: 'Helen from Duluth',
    date: '06/15/1998',
    message: 'Wow, your page loaded in under a minute on my 28.8 dial-up! I did not even finish my tea.',
  },
];

/**
 * Months count from zero, hence the added one. The year is fixed to suit the world of the page: 5
 * March of any year gives 03/05/1998.
 */
const today = (now = new Date()) => `${twoDigits(now.getMonth() + 1)}/${twoDigits(now.getDate())}/1998`;

/**
 * The limits 40 and 600 appear again as `maxlength` in the form, so they must change together.
 * Only the message is required; the name has a substitute.
 */
const book = new Guestbook<'name' | 'message'>({
  key: guestbookStorageKey,
  fields: { name: { limit: 40, instead: 'Anonymous' }, message: { limit: 600, required: true } },
  date: today,
  newest: 'first',
  cap: 60,
  // A copy, so that changes to the book's list leave the seeds alone.
  older: () => [...seeds], // The first stored list begins with them.
});
export const getGuestbookEntries = (): GuestbookEntry[] => book.written();

/**
 * Every render calls `show()`, including the refresh after signing, so the counting mode decides
 * what such repeats do to the number.
 */
const hits = new HitCounter({ key: 'orvane_voyant_guestbook_hits', start: 5127, counts: 'first-showing' });

export function guestbookSite(browser: AppVoyant): Site {
  return {
    baseUrl: siteAddress('guestbook'),
    renderSite() {
      // Line breaks become `<br>` only after escaping; in the reverse order the tags themselves
      // would be escaped and shown as text.
      const entries = getGuestbookEntries().map(
        ({ name, date, message }) =>
          `<table><tr><td><b>${escape(name)}</b></td><td>${escape(date)}</td></tr>` +
          `<tr><td colspan="2">${escape(message).replaceAll('\n', '<br>')}</td></tr></table>`,
      );
      return (
        `<div class="guestbook98"><center><h1>${webGif('rose')} GuestBook 98 ${webGif('rose')}</h1>` +
        `<p>You are guest number ${counterDigits(hits.show())}</p>${webGif('line-rainbow', 3)}</center>` +
        '<form><p>Your name: <input name="name" size="28" maxlength="40"></p><p><textarea name="message" cols="56" rows="4" ' +
        'maxlength="600"></textarea></p><p><button type="button" class="btn-guestbook-sign">Sign it!</button> ' +
        `${webGif('mail')} <i>По-русски тоже можно, WebMaster поймёт.</i></p></form>${entries.join('')}` +
        '<center><p><small>This guestbook is free. You get what you pay for, and it is pink.</small></p></center></div>'
      );
    },
    attachEvents(_window, container) {
      onPress(container, '.btn-guestbook-sign', () => {
        const written = { name: fieldText(container, '[name=name]'), message: fieldText(container, '[name=message]') };
        // A refused entry causes neither sound nor refresh, so what the visitor typed stays in the
        // form.
        if (!book.add(written)) return;
        window.soundSys?.playDing();
        if (browser.currentWin) browser.refresh(browser.currentWin);
      });
    },
  };
}
