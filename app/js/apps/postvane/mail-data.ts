/*
 * Gathers in one constant what the mail code works with: the user's own address, the seeds and
 * people, the known domains and the templates of automatic letters. `bounceFor` looks a domain up
 * here: a known one gets the `user` text, any other the `host` text. Names in braces get their
 * values when a letter is made, and a name without a value stays as written.
 */
import { siteHosts } from '../../shell/sites/hosts.ts';
import { people } from './people/index.ts';
import { seeds } from './seeds.ts';
import type { MailData } from './types.ts';

/**
 * Goes into both `me.addr` and `me.from`, so the two cannot disagree.
 */
const addr = 'alexey_98@mail98.nom';

/** Every site of the web has a mail server; a few have somebody who reads what comes to nobody. */
const domains: Record<string, string> = {
  ...Object.fromEntries(Object.values(siteHosts).map((host) => [host, ''])),
  'mail98.nom': 'support@mail98.nom',
  'mita-institut.arts': '',
  [siteHosts.quorvex]: `support@${siteHosts.quorvex}`,
  [siteHosts.playmoor]: `editor@${siteHosts.playmoor}`,
  'brennhold-club.rec': 'club@brennhold-club.rec',
};

/**
 * A domain with an empty string gets no hint, while `brennhold-club.rec` suggests its club
 * address. The hint is filled before it enters `user.r`, since inserted text is not searched for
 * braces again.
 */
export const mailData: MailData = {
  me: { addr, from: `Alexey_98 <${addr}>` },
  seeds,
  people,
  domains,
  events: {
    gantry: {
      from: `Gantry <receipts@${siteHosts.gantry}>`,
      s: 'Ваша покупка: {title}',
      r: 'Здравствуйте!\n\nСпасибо за покупку в магазине Gantry.\n\n  Товар ........ {title}\n  Цена ......... {price}\n  Чек № ........ {ticket}\n  Дата ......... {date}\n\nТовар ждёт вас в клиенте Gantry, в вашей библиотеке. Скачивание пойдёт в фоне. Если зазвонит мама, оно продолжится с того же места.\n\nСохраните это письмо. Мы своё не сохранили.\n\nGantry',
    },
  },
  bounce: {
    from: 'Почтовая система Mail98 <mailer-daemon@mail98.nom>',
    host: {
      s: 'Письмо не доставлено: {subject}',
      r: 'Это автоматическое сообщение.\n\nВаше письмо для {addr} не доставлено.\n\nСервера «{domain}» не существует. Мы спросили у всех, кого знаем. Один ответил, что слышал о таком, но давно и от незнакомых людей.\n\nПроверьте, что написано после знака «@».\n\n  550 Host unknown\n\nПочтальон-демон (это должность)',
    },
    user: {
      s: 'Письмо не доставлено: {subject}',
      r: 'Это автоматическое сообщение.\n\nВаше письмо для {addr} не доставлено.\n\nСервер «{domain}» нашёлся, открыл дверь и сказал, что никакого «{user}» здесь нет и не было.{hint}\n\n  550 User unknown\n\nПочтальон-демон',
    },
    hint: '\n\nЕсли «{user}» всё-таки должен там быть, спросите по адресу {suggest}. Там отвечают люди.',
  },
};
