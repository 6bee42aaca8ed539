/*
 * Shows a guest book that visitors can sign and gives their messages replies. Signed entries are
 * stored through the Guestbook object, while the replies are worked out again at each rendering
 * and never stored with them. Signing adds an entry and then refreshes the window, which runs
 * renderSite again and so brings up both the entry and its answer.
 */
import './guestbook.css';
import { type Answer, answersTo, isCross } from '#kits/sites/answers.ts';
import { askFor, fieldText, Guestbook } from '#kits/sites/entries.ts';
import { counterDigits, HitCounter } from '#kits/sites/hit-counter.ts';
import { onPress } from '#kits/sites/press.ts';
import { twoDigits } from '#lib/clock-text.ts';
import { escape } from '#lib/escape.ts';
import { webGif } from '#shell/icons.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import type { Site } from '#shell/sites/registry.ts';

interface GuestbookEntry {
  name: string;
  date: string;
  message: string;
}

/**
 * Ordered newest first, as the book is. renderSite recognises these entries by their message text
 * alone, so each message should stay unique.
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

/** The WebMaster, with a dictionary. */
const answers: readonly Answer[] = [
  {
    words: /[а-яё]/i,
    author: 'WebMaster',
    text: 'Spasibo! I read with dictionary. It says you are a good person or a good samovar. Both welcome.',
  },
  { words: /pink|colou?r/i, author: 'WebMaster', text: 'The pink is not a choice. It is what was left.' },
  { words: /slow|wait|minute/i, author: 'WebMaster', text: 'I removed one rose for you. Please try again.' },
  {
    words: /http|www|my page|my site/i,
    author: 'WebMaster',
    text: 'I visited! I was visitor 3. Were the other two you?',
  },
  { words: /\?/, author: 'WebMaster', text: 'Good question. I have printed it and put it on the refrigerator.' },
  {
    words: /love|great|nice|cool|wow/i,
    author: 'WebMaster',
    text: 'Thank you!!! My wife said nobody would sign. I am going to wake her.',
  },
  {
    author: 'WebMaster',
    text: 'Welcome to the book! You are now in it, even if the server burns. I made a copy on paper.',
  },
  { author: 'Helen from Duluth', text: 'Hello, neighbor! I come here every Sunday after the roast.' },
  {
    words: isCross,
    author: 'WebMaster',
    text: 'I am sorry. I have removed the thing you do not like. If it is still there, it was a different thing. Please tell me which.',
  },
  {
    words: isCross,
    author: 'Helen from Duluth',
    text: 'Now, now. He does it all alone and after work. What was the trouble?',
  },
  { author: 'WebMaster', text: 'I have read this aloud to the modem. It hung up, but it always does.' },
  { author: 'RetroGamer', text: 'Signed under you so you are not alone on the page.' },
];

/**
 * Month and day are real, but the year is fixed: 5 March in any year gives 03/05/1998. Months
 * count from 0 in JavaScript, hence the added 1.
 */
const today = (now = new Date()) => `${twoDigits(now.getMonth() + 1)}/${twoDigits(now.getDate())}/1998`;

/**
 * The limits of 40 and 600 are repeated as maxlength in the form below; change them together.
 */
const book = new Guestbook<'name' | 'message'>({
  key: 'orvane_voyant_guestbook',
  fields: { name: { limit: 40, instead: 'Anonymous' }, message: { limit: 600, required: true } },
  date: today,
  newest: 'first',
  cap: 60,
  // A new array each time, so changes to the stored list cannot reach the seeds that renderSite
  // compares with.
  older: () => [...seeds], // The first stored list begins with them.
});
const getGuestbookEntries = (): GuestbookEntry[] => book.written();

const hits = new HitCounter({ key: 'orvane_voyant_guestbook_hits', start: 5127, counts: 'first-showing' });

export const guestbookSite: Site = {
  baseUrl: siteAddress('guestbook'),
  renderSite() {
    // Only entries written by visitors get answers, so those whose message equals a seed are left
    // out.
    const own = getGuestbookEntries().filter(({ message }) => !seeds.some((seed) => seed.message === message));
    // The book runs newest first, but the messages are answered from the oldest on. With own as C,
    // B, A the call gets A, B, C, and reversing the result lines the answers up with own again.
    // toReversed works on a copy.
    const answered = answersTo(own.map(({ message }) => message).toReversed(), answers).reverse();
    const entries = getGuestbookEntries().map((entry) => {
      const { name, date, message } = entry;
      // A seed is not in own, so the index is -1 and the answer undefined, which leaves the reply
      // out. Entries with the same message and date share the first one's answer.
      const answer = answered[own.findIndex((each) => each.message === message && each.date === date)];
      // Visitor text is escaped before line breaks become tags; in the other order those tags
      // would be escaped too. Answers are constants from this module and go in as they are.
      return (
        `<table><tr><td><b>${escape(name)}</b></td><td>${escape(date)}</td></tr>` +
        `<tr><td colspan="2">${escape(message).replaceAll('\n', '<br>')}${answer ? `<p><b>${answer.author}:</b> ${answer.text}</p>` : ''}</td></tr></table>`
      );
    });
    return (
      `<div class="guestbook98"><center><h1>${webGif('rose')} GuestBook 98 ${webGif('rose')}</h1>` +
      `<p>You are guest number ${counterDigits(hits.show())}</p>${webGif('line-rainbow', 3)}</center>` +
      '<form><p>Your name: <input name="name" size="28" maxlength="40"></p><p><textarea name="message" cols="56" rows="4" ' +
      'maxlength="600"></textarea></p><p><button type="button" class="btn-guestbook-sign">Sign it!</button> ' +
      `${webGif('mail')} <i>По-русски тоже можно, WebMaster поймёт.</i></p></form>${entries.join('')}` +
      '<center><p><small>This guestbook is free. You get what you pay for, and it is pink.</small></p></center></div>'
    );
  },
  attachEvents(shownIn, container, browser) {
    onPress(container, '.btn-guestbook-sign', () => {
      const written = { name: fieldText(container, '[name=name]'), message: fieldText(container, '[name=message]') };
      // An entry that was not kept leaves the page undrawn, so what was typed stays in the fields
      // while the message is asked for.
      if (book.add(written) !== 'kept') {
        askFor(container, '[name=message]');
        return;
      }
      window.soundSys?.playDing();
      // The new entry appears only through this redraw. Without a browser it is stored but not
      // shown until the next rendering.
      browser?.refresh(shownIn);
    });
  },
};
