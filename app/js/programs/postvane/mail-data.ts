/*
 * Assembles the fixed data of the mail program into one object: the player's own address, the seed
 * letters, the correspondents, the known mail hosts and the automatic letters. Hosts are gathered
 * once, at module load, from the site list and from the correspondents' addresses. The automatic
 * letters hold Russian and English side by side and choose between them when read. Their
 * {placeholders} are left unfilled here.
 */
import { siteHosts } from '#shell/sites/hosts.ts';
import { inLanguage, type TextPair } from '#shell/texts.ts';
import { people } from './people/index.ts';
import { seeds } from './seeds.ts';
import type { MailData } from './types.ts';

const addr = 'alexey_98@mail98.nom';

const hostOf = (address: string) => address.split('@')[1] ?? '';
/**
 * Alternative addresses count too, so one person can add several hosts. Repeats collapse when the
 * list becomes object keys. The named mailboxes are spread in after these and must stay there:
 * mail98.nom, for one, also comes from a correspondent and would otherwise be reset to ''.
 */
const hosts = [
  ...Object.values(siteHosts),
  ...people.flatMap(({ addr, alsoAt = [] }) => [addr, ...alsoAt].map(hostOf)),
];

/** Every site of the web has a mail server, and so has whoever can be written to; a few have somebody who reads what comes to nobody. */
const domains: Record<string, string> = {
  ...Object.fromEntries(hosts.map((host) => [host, ''])),
  'mail98.nom': 'support@mail98.nom',
  [siteHosts.quorvex]: `support@${siteHosts.quorvex}`,
  [siteHosts.playmoor]: `editor@${siteHosts.playmoor}`,
  'brennhold-club.rec': 'club@brennhold-club.rec',
};

/** Machines write in the language of whoever reads. */
const written = (from: string, subject: TextPair, text: TextPair) => ({
  from,
  // A getter, so the language is chosen at each read; a plain property, or a spread copy of this
  // object, would keep the language of that moment.
  get s() {
    return inLanguage(subject);
  },
  get r() {
    return inLanguage(text);
  },
});
const daemon = 'Почтовая система Mail98 <mailer-daemon@mail98.nom>';
/**
 * Russian first, English second, as in the other pairs here.
 */
const undelivered: TextPair = ['Письмо не доставлено: {subject}', 'Undelivered: {subject}'];

export const mailData: MailData = {
  me: { addr, from: `Alexey_98 <${addr}>` },
  seeds,
  people,
  domains,
  events: {
    gantry: written(
      `Gantry <receipts@${siteHosts.gantry}>`,
      ['Ваш заказ: {title}', 'Your order: {title}'],
      [
        'Здравствуйте!\n\nСпасибо за заказ в магазине Gantry.\n\n  Товар ........ {title}\n  Цена ......... {price}\n  Чек № ........ {ticket}\n  Дата ......... {date}\n\nТовар ждёт вас в клиенте Gantry, в вашей библиотеке. Скачивание пойдёт в фоне. Если зазвонит мама, оно продолжится с того же места.\n\nСохраните это письмо. Мы своё не сохранили.\n\nGantry',
        'Hello!\n\nThank you for your order at the Gantry store.\n\n  Item ......... {title}\n  Price ........ {price}\n  Receipt No. .. {ticket}\n  Date ......... {date}\n\nIt is waiting for you in the Gantry client, in your library. The download runs in the background. If Mom rings up, it will go on from the same place.\n\nPlease keep this letter. We have not kept ours.\n\nGantry',
      ],
    ),
  },
  bounce: {
    from: daemon,
    host: written(daemon, undelivered, [
      'Это автоматическое сообщение.\n\nВаше письмо для {addr} не доставлено.\n\nСервера «{domain}» не существует. Мы спросили у всех, кого знаем. Один ответил, что слышал о таком, но давно и от незнакомых людей.\n\nПроверьте, что написано после знака «@».\n\n  550 Host unknown\n\nПочтальон-демон (это должность)',
      'This is an automatic message.\n\nYour letter to {addr} was not delivered.\n\nThere is no server "{domain}". We asked everybody we know. One of them said that he had heard of it, but long ago and from strangers.\n\nPlease check what you wrote after the "@".\n\n  550 Host unknown\n\nThe mailer daemon (that is a job)',
    ]),
    user: written(daemon, undelivered, [
      'Это автоматическое сообщение.\n\nВаше письмо для {addr} не доставлено.\n\nСервер «{domain}» нашёлся, открыл дверь и сказал, что никакого «{user}» здесь нет и не было.{hint}\n\n  550 User unknown\n\nПочтальон-демон',
      'This is an automatic message.\n\nYour letter to {addr} was not delivered.\n\nThe server "{domain}" was found, opened the door and said that there is no "{user}" here and never has been.{hint}\n\n  550 User unknown\n\nThe mailer daemon',
    ]),
    // Goes straight after a full stop in the user letter, hence the leading blank line; with an
    // empty hint no gap remains. It brings its own {user} and {suggest}, which need filling as
    // well.
    get hint() {
      return inLanguage([
        '\n\nЕсли «{user}» всё-таки должен там быть, спросите по адресу {suggest}. Там отвечают люди.',
        '\n\nIf there should be a "{user}" after all, ask at {suggest}. People answer there.',
      ]);
    },
  },
};
