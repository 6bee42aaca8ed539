/*
 * Shows echoes, their letters and a form to write one, all on a page drawn as text. messagesOf
 * joins the built-in letters with those kept in storage, and the lists, the letter view and the
 * search pages read through it. On sending, post stores the letter together with the moderator's
 * answer, which stays hidden until its time comes; the browser then moves to the new letter, and a
 * timer draws the page again. activeEcho is the state the renderers share, and renderEchomoss sets
 * it before they run.
 */
import './echomoss.css';
import { hasCome, replyTo } from '#kits/sites/answers.ts';
import { askFor, fieldText, takeEntry, timeOfDay } from '#kits/sites/entries.ts';
import { onPress } from '#kits/sites/press.ts';
import { titleOfPage } from '#kits/sites/titles.ts';
import { escape } from '#lib/escape.ts';
import { layOver, readStored, writeStored } from '#lib/stored.ts';
import { readAddress } from '#shell/sites/address.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import type { Site, SitePage } from '#shell/sites/registry.ts';
import { showAgain } from '#shell/sites/showing.ts';
import { webRing } from '#shell/sites/web-ring.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { answersOf, type EchoMessage, echoes, seedsOf } from './messages.ts';

const baseUrl = siteAddress('echomoss');
const storageKey = 'orvane_echomoss_messages_v1';
const answerTime = 5000;
const guestAddress = '2:5020/1998.99';
/**
 * The form repeats these limits as maxlength, so change both together.
 */
const rules = {
  from: { limit: 36, instead: 'Guest Pointov' },
  to: { limit: 36, instead: 'All' },
  subject: { limit: 60, instead: '(без темы)' },
  text: { limit: 1500, required: true },
};

type Written = Record<string, EchoMessage[]>;

const blank: EchoMessage = { id: '', from: '', address: '', to: '', subject: '', date: '', text: '', due: 0 };
const readMessages = (list: unknown): EchoMessage[] =>
  Array.isArray(list) ? list.map((each) => layOver(blank, each)).filter(({ text }) => text) : [];

/** What visitors wrote and were answered, by echo. */
const readWritten = (): Written =>
  readStored<Written>(storageKey, {}, (empty, stored) => {
    // Object() turns null into an empty object, so Object.entries does not throw. Echoes that are
    // not known are left out, and the next post writes the lists back without them.
    const lists = Object.entries(Object(stored)).filter(([echo]) => Object.hasOwn(echoes, echo));
    return {
      ...empty,
      ...Object.fromEntries(lists.map(([echo, list]) => [echo, readMessages(list)])),
    };
  });

/** The echo that is read, until the machine is started anew. */
let activeEcho = 'ru.game';

const messagesOf = (echo: string): EchoMessage[] => [
  ...seedsOf(echo),
  ...(readWritten()[echo] ?? []).filter((message) => hasCome(message)),
];

/** The answer lies beside the letter from the beginning, and is read once the moderator has written it. */
function post(echo: string, message: Omit<EchoMessage, 'id'>): string | undefined {
  const written = readWritten();
  const id = `${echo}-${Date.now().toString(36)}`;
  const letter = { ...message, id };
  // The answer is made from the list as it was before this letter, so that replies already given
  // there can be told apart. Its due time hides it from messagesOf for five seconds.
  const answer = { ...answerTo(echo, letter, written[echo] ?? []), id: `${id}-re`, due: Date.now() + answerTime };
  // A post adds two entries, so the newest 60 are about thirty exchanges; older ones drop off the
  // front.
  const list = [...(written[echo] ?? []), letter, answer].slice(-60);
  // An id comes back just when storage took the list; otherwise the caller stays on the form.
  return writeStored(storageKey, { ...written, [echo]: list }) ? id : undefined;
}

const dateNow = () => `25 Nov 98 ${timeOfDay()}`;

function answerTo(
  echo: string,
  { from, subject, text }: EchoMessage,
  before: readonly EchoMessage[],
): Omit<EchoMessage, 'id'> {
  const { moderator = 'Robot Areafix' } = echoes[echo] ?? {};
  const replies = answersOf[echo] ?? [];
  // Replies the moderator has used in this echo, found by looking for their wording inside earlier
  // letters.
  const said = before.flatMap((message) => replies.find(([, reply]) => message.text.includes(reply))?.[1] ?? []);
  // The last test keeps out text without letters: 12345678901234 equals its own upper case, but
  // also its lower case. Twelve characters or fewer do not count as shouting.
  const shouts = text.length > 12 && text === text.toUpperCase() && text !== text.toLowerCase();
  const answer = shouts
    ? '[+] первый. Отпустите клавишу Caps Lock, она тоже живая.'
    : replyTo(`${subject.replace(/^Re: .*|^\(без темы\)$/, '')} ${text}`, replies, said);
  // Guest Pointov becomes GP, the mark before a quoted line that letterText looks for.
  const initials = from
    .split(' ')
    .map((word) => word.charAt(0))
    .join('');
  const quote = (text.split('\n').find((line) => line.trim()) ?? '').slice(0, 60);
  return {
    from: moderator,
    address: '2:5020/400',
    to: from,
    subject: subject.startsWith('Re: ') ? subject : `Re: ${subject}`,
    date: dateNow(),
    text: `Hello ${from}!\n\n ${initials}> ${quote}\n\n${answer}\n\n--- \n * Origin: Модератор не спит (2:5020/400)`,
  };
}

const echomossPages = (): SitePage[] =>
  Object.entries(echoes).flatMap(([area, { name }]) =>
    messagesOf(area).map(({ id, from, subject, text }) => ({
      path: `/echo?area=${area}&msg=${id}`,
      title: `${name}: ${subject}`,
      about: `${from}: ${text.replace(/\s+/g, ' ').slice(0, 120)}...`,
      text,
    })),
  );

/**
 * The result goes into an attribute, hence the escaped ampersand. The sending code builds its
 * address for navigate with a plain one.
 */
const echoAddress = (echo: string, message = '') =>
  `${baseUrl}/echo?area=${echo}${message && `&amp;msg=${escape(message)}`}`;

function areaList(): string {
  const rows = Object.entries(echoes).map(([id, { name, about }]) => {
    const count = messagesOf(id).length;
    return (
      `<a data-url="${echoAddress(id)}"${id === activeEcho ? ' class="is-chosen"' : ''}>` +
      `${name.padEnd(14)} ${String(count).padStart(3)}  ${about}</a>`
    );
  });
  return `<pre class="echomoss-areas">${rows.join('\n')}</pre>`;
}

function messageList(): string {
  const rows = messagesOf(activeEcho).map(({ id, from, to, subject, date }, index) => {
    // Cells are cut and padded as plain text, and the finished row is escaped after that; escaped
    // first, an ampersand would count as five characters and break the columns.
    const cells = [String(index + 1).padStart(3), from.slice(0, 16).padEnd(16), to.slice(0, 14).padEnd(14)];
    const text = `${cells.join('  ')}  ${subject.slice(0, 32).padEnd(32)} ${date.slice(0, 6)}`;
    return `<a data-url="${echoAddress(activeEcho, id)}">${escape(text)}</a>`;
  });
  return `<pre class="echomoss-list">${rows.join('\n')}</pre>`;
}

/** Quoted lines and the foot of a letter stand out, as in every reader of echo mail. */
function letterText(text: string): string {
  return escape(text)
    .split('\n')
    .map((line) => {
      // The text is escaped by now, so the quote mark is matched as an entity, with one to three
      // letters such as GP before it.
      if (/^ ?[A-ZА-ЯЁ]{1,3}&gt;/i.test(line)) return `<span class="is-quote">${line}</span>`;
      return /^(---| \* Origin|\.\.\. )/.test(line) ? `<span class="is-foot">${line}</span>` : line;
    })
    .join('\n');
}

function letter(message: EchoMessage): string {
  const list = messagesOf(activeEcho);
  const at = list.findIndex(({ id }) => id === message.id);
  // Past either end the list gives undefined, and the label stays as plain text without a link.
  const step = (to: EchoMessage | undefined, label: string) =>
    to ? `<a data-url="${echoAddress(activeEcho, to.id)}">${label}</a>` : label;
  const head = [
    ` Msg  : ${at + 1} of ${list.length}`,
    ` From : ${message.from.padEnd(34)} ${message.address.padEnd(18)} ${message.date}`,
    ` To   : ${message.to}`,
    ` Subj : ${message.subject}`,
  ];
  return (
    `<pre class="echomoss-head">${head.map(escape).join('\n')}</pre><pre class="echomoss-text">${letterText(message.text)}</pre>` +
    `<p class="echomoss-keys">${step(list[at - 1], '[ ← Предыдущее ]')} ${step(list[at + 1], '[ Следующее → ]')} ` +
    `<a data-url="${echoAddress(activeEcho)}">[ Список ]</a></p>`
  );
}

function writeForm(answered?: EchoMessage): string {
  // One Re: is taken off before one is put on, so an answer to an answer does not pile them up.
  const subject = answered ? `Re: ${answered.subject.replace(/^Re: /, '')}` : '';
  return (
    `<form class="echomoss-form"><p>Написать в ${echoes[activeEcho]?.name}:</p>` +
    `<label>From <input name="from" maxlength="36" placeholder="Guest Pointov"></label>` +
    `<label>To <input name="to" maxlength="36" value="${escape(answered?.from ?? 'All')}"></label>` +
    `<label>Subj <input name="subject" maxlength="60" value="${escape(subject)}"></label>` +
    '<textarea name="text" rows="6" maxlength="1500"></textarea>' +
    '<button type="button" class="btn-echomoss-send">Отправить в эху</button></form>'
  );
}

function renderEchomoss(address: string): string {
  const { area = '', msg } = readAddress(address).parameters;
  // An unknown or missing area keeps the echo read last. This must come before the list, the
  // letter and the form are built, for they read activeEcho.
  if (Object.hasOwn(echoes, area)) activeEcho = area;
  // A letter is sought in the active echo alone; an id not found there shows the list.
  const message = messagesOf(activeEcho).find(({ id }) => id === msg);
  return (
    '<div class="echomoss ring-site"><pre class="echomoss-title">' +
    ' ECHOMOSS   шлюз эхоконференций в Сеть    узел 2:5020/1998   ночная почта с 2:30</pre>' +
    `${areaList()}${message ? letter(message) : messageList()}${writeForm(message)}` +
    `<p class="echomoss-rules">Правила: 1. Модератор прав. 2. Если не прав, то устал. 3. Цитируйте не больше, чем ` +
    `пишете. 4. Третий плюс отключает на месяц, и этот месяц вы будете вспоминать как лучший в жизни.</p>${webRing(baseUrl)}</div>`
  );
}

function attachEchomossEvents(shownIn: WindowRecord, container: HTMLElement, again: () => void): void {
  onPress(container, '.btn-echomoss-send', () => {
    const field = (name: keyof typeof rules) => fieldText(container, `.echomoss-form [name=${name}]`);
    const entry = takeEntry(
      { from: field('from'), to: field('to'), subject: field('subject'), text: field('text') },
      rules,
    );
    if (!entry) {
      askFor(container, '.echomoss-form [name=text]');
      return;
    }
    // Kept apart, since the visitor may have moved to another echo when the timer fires.
    const echo = activeEcho;
    const id = post(echo, { ...entry, address: guestAddress, date: dateNow() });
    if (!id) return;
    window.soundSys?.playDing();
    window.appVoyant?.navigate(shownIn, `${baseUrl}/echo?area=${echo}&msg=${id}`);
    // One millisecond past the due time, so that the answer counts as come. The page is drawn
    // again just if the same echo is active and the browser still shows this site.
    shownIn.life.after(answerTime + 1, () => {
      const isRead = activeEcho === echo && window.appVoyant?.identifyPageKey(window.appVoyant.currentUrl);
      if (isRead === 'echomoss') again();
    });
  });
}

export const echomossSite: Site = {
  baseUrl,
  renderSite: renderEchomoss,
  attachEvents: (shownIn, container, browser) =>
    attachEchomossEvents(shownIn, container, () => showAgain(echomossSite, { window: shownIn, container, browser })),
  getPageTitle: (address) => titleOfPage('echomoss', echomossPages(), address),
  pagesToSearch: echomossPages,
};
