/*
 * Builds the starting contents of the mailbox as one constant array, with letters in the inbox,
 * sent, drafts and deleted folders. Two small helpers fill in the mailbox owner's side of a
 * letter, and entries add the key, date, other party and text. The array is evaluated once, when
 * the module loads, so the constants and helpers it uses must stand above it. It isn't in date
 * order and needn't be: `mailsIn` sorts a folder by `ts`, newest first, and by `id` on a tie.
 * Where an entry has an `english` part, that holds another subject and body, and in `handover`
 * another sender too.
 */
import type { Seed } from './types.ts';

/**
 * The owner's side of each seed: recipient of what `letter` builds, sender of what `own` builds.
 * The address in angle brackets has to agree with `data.me.addr`, because `reply` compares the two
 * to tell own letters from received ones. If they differed, answering the seed `to-olya` would
 * address the owner instead of the person he wrote to, and replying to all on a received seed
 * would add the owner as a further recipient. The body of `welcome` spells the same address out
 * twice, in Russian and in English, so a change here has to be made there as well.
 */
const me = 'Alexey_98 <alexey_98@mail98.nom>';
/**
 * Makes a received letter. `folder` and `to` come after the spread, so they win over anything in
 * `received`, and the `Omit` type makes the compiler reject them in a literal passed here. A
 * received letter that belongs elsewhere therefore has to be changed from outside: `money` spreads
 * the result into a new object and then sets `folder: 'deleted'`, which replaces `'inbox'` only
 * because it comes last. As `to` is the owner alone, replying to all has nobody to add: `reply`
 * drops the own address from the others and is left with the sender.
 */
const letter = (received: Omit<Seed, 'folder' | 'to'>): Seed => ({ ...received, folder: 'inbox', to: me });
/**
 * The counterpart for letters the owner wrote himself. Only the sender is fixed; `folder` and `to`
 * stay with the caller, since these letters are either `sent` or still `drafts` and go to
 * different people. For such a letter `reply` takes `to` in place of `from`, so answering
 * `to-olya` writes to her again, under the subject `Re: (без темы)`. A seeded draft keeps this
 * sender only while it lies untouched: once it is saved or sent under its `id`, `put` removes it
 * and adds a new letter whose sender is `data.me.from`.
 */
const own = (written: Omit<Seed, 'from'>): Seed => ({ ...written, from: me });

/**
 * One string for both directions: sender of `sheep-answer`, recipient of `to-olya` and of the
 * `olya-` drafts, so the exchange shows the same name and address throughout. The address matters
 * beyond display. When a letter to it is posted, `answersTo` looks it up with `personAt` in
 * `data.people`, then among the Pingle contacts; an address found in neither gets the letter from
 * `bounceFor` after 9000 ms. Changing it here therefore means changing it where the people are
 * listed, too.
 */
const olya = 'Оля <owlya@mail98.nom>';
/**
 * Sender of `chain` and `welcome-mishka`, and so the address a reply to either of them goes to. It
 * is subject to the same lookup when that reply is posted. `chain` also shows how typed quote
 * marks behave: its body already has lines beginning with `>>>`, to which `quoted` adds one more
 * mark without a space, giving `>>>>`, while his own line below becomes `> Переслал! Теперь я
 * спокоен.` and an empty line a bare `>`.
 */
const mishka = 'Мишка <mishka@mail98.nom>';

/** What lay in the mailbox when the computer changed hands. */
export const seeds: readonly Seed[] = [
  letter({
    key: 'welcome',
    date: '14.09.1998 20:12',
    from: 'Mail98 Support <support@mail98.nom>',
    subject: 'Ваш ящик открыт',
    body: 'Здравствуйте!\n\nДобро пожаловать в Mail98. Ваш адрес: alexey_98@mail98.nom.\n\nВ ящике два мегабайта. Этого хватит на всю жизнь, если не дружить с художниками.\n\nПишите нам по любому поводу. Мы отвечаем всем.\n\nС уважением,\nслужба поддержки Mail98\n(это письмо написано человеком)',
    english: {
      subject: 'Your mailbox is open',
      body: 'Hello!\n\nWelcome to Mail98. Your address is alexey_98@mail98.nom.\n\nYour mailbox holds two megabytes. That is enough for a lifetime, unless you have friends who paint.\n\nWrite to us about anything. We answer everybody.\n\nYours,\nMail98 Support\n(this letter was written by a person)',
    },
  }),
  letter({
    key: 'english',
    date: '31.12.1998 19:30',
    from: 'KaTeNoK_13 <katenok_13@mail98.nom>',
    subject: 'FOR WHO READS ENGLISH!!!',
    body: 'Hello! I am Katya, sister of Alexey. If you read this and not the other letters, this is for you.\n\n1. In My Documents there is a folder "In English". I translated 20 pages, with my own hands.\n2. Who answers in English: Walter (walter@solderhall.rec), Dima (he has manuals), Olya (like a governess), me (like this).\n3. On the Internet: http://www.pixelpaw.rec is all in English, there is a cartoon. The encyclopedia http://www.knowlary.arts speaks both, press "In English" on the left, quite at the bottom.\n4. In the chat go to #porch. There are two chairs.\n5. The paper clip also learned. Do not laugh at it, it tries.\n\nHappy New Year!!! HI!!!\n\nK.',
  }),
  letter({
    key: 'tournament',
    date: '27.09.1998 12:40',
    from: 'Компьютерный клуб «Brennhold» <club@brennhold-club.rec>',
    subject: 'Спасибо за игру',
    body: 'Команде «Правый мост»!\n\nСпасибо за игру. Счёт 3:47 занесён на доску почёта. Доска у нас одна, так что занесён он туда же, куда и победители, только снизу.\n\nВ зале забыто:\n - отвёртка крестовая, 1 шт.\n - Сеня (забран мамой в 21:15)\n\nТолик',
  }),
  letter({
    key: 'vacuum',
    date: '11.12.1998 01:20',
    from: 'Дима Соколов <sokolov@mail98.nom>',
    subject: 'Re: овца и нагрузка процессора',
    body: '> сколько процентов она ест\n\nОдин и две десятых. Когда смотрит на тебя, один и восемь.\n\nЯ разобрал FLEECY.DRV. Там семь состояний: идёт, ест, падает, отряхивается, идёт, идёт, идёт. Последние три разные. Чем отличаются, из кода не видно.\n\nДиплом стоит. Овца идёт.\n\nД.',
  }),
  letter({
    key: 'chess',
    date: '21.12.1998 15:02',
    from: 'Борис (Новосибирск) <boris.nsk@mail98.nom>',
    subject: 'Думаю (для Сергея Павловича)',
    body: 'Сергей, здравствуйте.\n\nПишу на адрес сына, ваш ящик опять полный (антенна?).\n\nПо поводу 11. d4. Думаю. Не торопите, у нас минус тридцать, в такую погоду ферзя из дома не выводят.\n\nБорис',
  }),
  letter({
    key: 'chain',
    date: '18.12.1998 09:54',
    from: mishka,
    subject: 'Fw: Fw: Fw: ВНИМАНИЕ!!! ПЕРЕШЛИТЕ ВСЕМ!!!',
    body: '>>> По сети гуляет страшный вирус Tumble99! Он приходит в письме «С Новым годом!!» и показывает салют!!!\n>>> Перешлите это всем, кого знаете!\n\nПереслал! Теперь я спокоен.\n\nМ.',
  }),
  letter({
    key: 'krohin',
    date: '22.12.1998 17:40',
    from: 'Крохин А. А. <krohin@mita-institut.arts>',
    subject: 'Зачёт (сходимость студентов)',
    body: 'Иванов.\n\nЗачёт в понедельник, аудитория 2-14. Прошу группу сойтись равномерно, а не поточечно, как в прошлый раз.\n\nВопросы можно присылать сюда. Кафедра завела ящик, и пока в нём пусто, то есть формально он полон тишины. Пишите о чём угодно, хоть бы и после сессии: отвечу и поставлю оценку.\n\nКрохин',
  }),
  letter({
    key: 'sheep-answer',
    date: '25.12.1998 03:47',
    from: olya,
    subject: 'Re: (без темы)',
    body: '> Оля, пойдём 31-го смотреть, как овцы встречают Новый год?\n\nТвои к моим или мои к твоим?',
  }),
  letter({
    key: 'quorvex',
    date: '29.12.1998 18:00',
    from: 'Quorvex Customer Care <support@quorvex.firm>',
    subject: 'Orvane 98 и 2000 год: официальное заявление',
    body: 'Уважаемый пользователь,\n\nв связи с многочисленными вопросами сообщаем: Orvane 98 полностью готова к 2000 году. Мы перевели часы на испытательном компьютере, и он продолжил работать.\n\nЧерез неделю он попросил отпуск. Мы считаем это совпадением.\n\nКорпорация Quorvex, www.quorvex.firm',
    english: {
      subject: 'Orvane 98 and the year 2000: official statement',
      body: 'Dear user,\n\nin reply to many questions we inform you that Orvane 98 is fully prepared for the year 2000. We set the clock of a test computer forward, and it went on working.\n\nA week later it asked for leave. We regard this as a coincidence.\n\nQuorvex Corporation, www.quorvex.firm',
    },
  }),
  letter({
    key: 'playmoor',
    date: '30.12.1998 13:33',
    from: 'Редакция «Playmoor» <editor@playmoor.rec>',
    subject: 'С наступающим! (и насчёт главы)',
    body: 'Здравствуйте, Алексей!\n\nПоздравляем и скромно напоминаем: третья глава. Мы уже нарисовали к ней кактус.\n\nЕсли сами не успеваете, передайте роман в надёжные руки. Бывает, книгу начинает один человек, а дописывает тот, кто сел за его стол.\n\nРедакция',
  }),
  letter({
    key: 'handover',
    date: '31.12.1998 19:05',
    from: 'Алексей Иванов <ivanovy@mail98.nom>',
    subject: 'Почта теперь тоже твоя',
    body: 'Привет!\n\nЭто Алексей, с нового компьютера. Старый теперь твой, вместе с этим ящиком и шестизначным номером в Pingle. Номер береги: Мишка уверен, что однажды он будет чего-то стоить.\n\nДрузья знают, что за столом другой человек. По привычке все будут звать тебя Лёхой. Если хочешь иначе, так и напиши: «Меня зовут…» Они запомнят. Бабушка тоже запомнит, но звать будет Лёшенькой, это не лечится.\n\nКому писать, лежит в «Адресах». Пиши о чём угодно, отвечают все, просто не сразу: линия у нас одна, а мама говорит долго.\n\nС Новым годом!\nАлексей\n\nP.S. ЭТО КАТЯ!! он тебе не сказал что долги тоже переходят. подробности в отдельном письме',
    english: {
      from: 'Alexey Ivanov <ivanovy@mail98.nom>',
      subject: 'The mail is yours now, too',
      body: 'Hi!\n\nThis is Alexey, on the new computer. The old one is yours now, with this mailbox and the six-digit number in Pingle. Take care of the number: Mishka is sure that it will be worth something one day.\n\nMy friends know that somebody else sits at the desk. Out of habit all of them will call you Lyokha. If you would rather be called something else, write so: "My name is..." They will remember. Grandma will remember, too, but she will call you Lyoshenka. There is no cure.\n\nWhom to write to stands in the address book. Write about anything. Everybody answers, only not at once: we have one line, and Mom talks long.\n\nHappy New Year!\nAlexey\n\nP.S. THIS IS KATYA!! he did not tell you that you take over the debts, too. details in a separate letter',
    },
  }),
  letter({
    key: 'debts',
    date: '31.12.1998 19:11',
    from: 'KaTeNoK_13 <katenok_13@mail98.nom>',
    subject: 'ДОЛГИ!!! (отдельное письмо)',
    body: 'здравствуй новый хозяин!!!\n\nмежду прочим этот комп должен мне 20 минут, 1 мороженое и 1 уважение. см. файл «Что мне должен брат», только ты его НЕ ЧИТАЛ потому что папка называется НЕ ТРОГАТЬ\n\nжду предложений\n\nКатя',
    english: {
      subject: 'DEBTS!!! (a separate letter)',
      body: 'hello new owner!!!\n\nby the way this computer owes me 20 minutes, 1 ice cream and 1 respect. see the file "What my brother owes me", only you did NOT READ it because the folder is called DO NOT TOUCH\n\nI await proposals\n\nKatya',
    },
  }),
  letter({
    key: 'grandmother',
    date: '01.01.1999 11:30',
    from: 'Рита (для бабушки Зины) <rita_snegiri@mail98.nom>',
    subject: 'С Новым годом',
    body: 'лёшенька с новым годом здоровья и чтобы линия не рвалась\n\nкатя сказала что теперь за твоей машиной другой человек сидит ты ему скажи пусть тоже кушает\n\nснегу навалило дверь открывается внутрь слава богу\n\nцелую обоих бабушка зина\n\nP. S. Добрый день, это соседка Рита. Пишите, я всё читаю ей вслух. Она делает вид, что слушает радио, но радио выключает.',
  }),
  letter({
    key: 'welcome-mishka',
    date: '01.01.1999 16:20',
    from: mishka,
    subject: 'ну что, включил???',
    body: 'Здорово!\n\nЯ Мишка, живу над тобой. Если слышишь, как что-то катится, это подшипник.\n\nЛёха сказал, ты теперь за его машиной. Машина отличная, я сам собирал. Три правила:\n\n1. Вентилятор должен ГУДЕТЬ.\n2. Не гудит — пиши мне.\n3. Найдёшь отвёртку с буквой М — пиши мне!!!\n\nНу и просто так пиши.\n\nМишка',
  }),

  letter({
    key: 'walter',
    date: '30.12.1998 23:50',
    from: 'Walter Pruitt <walter@solderhall.rec>',
    subject: 'Wrong number, right person',
    body: 'Dear Alexey,\n\nyou do not know me. My modem dialed Moscow by itself on the second of November, at quarter to four in the morning your time, and heard yours doing the same. They seemed to get along.\n\nI am seventy-four, I live in Brennhold, and I have been listening to the sky since 1947. If you or whoever sits at your desk would care to write, I answer everything. English only, I am afraid, and slowly.\n\nWhat can you see from your window? I collect windows.\n\n73,\nWalt\n\nP.S. My board is called the Porch: 814-555-0147. Two chairs. On Relaycove we sit in #porch.',
  }),

  own({
    key: 'to-olya',
    folder: 'sent',
    date: '24.12.1998 21:09',
    to: olya,
    subject: '(без темы)',
    body: 'Оля, пойдём 31-го смотреть, как овцы встречают Новый год?',
  }),
  own({
    key: 'to-dima',
    folder: 'sent',
    date: '05.11.1998 01:31',
    to: 'Дима Соколов <sokolov@mail98.nom>',
    subject: '1420',
    body: 'Дим, привет! Письмо большое, положил файлом. Если коротко: модем сам снял трубку, скорость 1420, паузы 1, 2, 3, 5, 8. Скажи, что это прошивка шутит.\n\nЛёха',
  }),

  own({
    key: 'olya-3',
    folder: 'drafts',
    date: '04.11.1998 23:14',
    to: olya,
    subject: 'Овцы',
    body: 'Оля, здравствуй!\n\nКак твоя овца? Моя хорошо. Если твоей скучно, моя могла бы\n\n(нет. получается, что это овца тебя приглашает. хотя, может, так и лучше)',
  }),
  own({
    key: 'olya-5',
    folder: 'drafts',
    date: '17.11.1998 02:40',
    to: olya,
    subject: 'Вопрос по матану',
    body: 'Оля, привет. У меня вопрос по четырнадцатой лекции. Там у тебя на полях нарисован снег. Это к доказательству или сам по себе?',
  }),
  own({
    key: 'olya-6',
    folder: 'drafts',
    date: '24.11.1998 03:48',
    to: olya,
    subject: 'не спишь?',
    body: 'Сейчас было опять. Если ты тоже слышала, то можно я просто позвоню и помолчу?',
  }),

  {
    ...letter({
      key: 'money',
      date: '02.12.1998 04:04',
      from: 'BIG MONEY 98 <rich@big-money-98.firm>',
      subject: 'Ты уже миллионер, просто ещё не знаешь!',
      body: 'Дорогой друг!\n\nПошли один рубль каждому из десяти человек в этом списке, впиши себя снизу, и через месяц тебе придёт 600 000 рублей!\n\nЭто не обман, это математика!!!\n\n(Приписка: «Показал Крохину. Смеялся до слёз, поставил задачей на экзамен. Л.»)',
    }),
    folder: 'deleted',
  },
];
