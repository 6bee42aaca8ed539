import type { Seed } from './types.ts';

const me = 'Alexey_98 <alexey_98@mail98.nom>';
type English = Seed['english'];
const letter = (key: string, date: string, from: string, subject: string, body: string, english?: English): Seed => ({
  ...(english && { english }),
  key,
  folder: 'inbox',
  date,
  from,
  to: me,
  subject,
  body,
});
const own = (key: string, folder: Seed['folder'], date: string, to: string, subject: string, body: string): Seed => ({
  key,
  folder,
  date,
  from: me,
  to,
  subject,
  body,
});

const olya = 'Оля <owlya@mail98.nom>';
const mishka = 'Мишка <mishka@mail98.nom>';

/** What lay in the mailbox when the computer changed hands. */
export const seeds: readonly Seed[] = [
  letter(
    'welcome',
    '14.09.1998 20:12',
    'Mail98 Support <support@mail98.nom>',
    'Ваш ящик открыт',
    'Здравствуйте!\n\nДобро пожаловать в Mail98. Ваш адрес: alexey_98@mail98.nom.\n\nВ ящике два мегабайта. Этого хватит на всю жизнь, если не дружить с художниками.\n\nПишите нам по любому поводу. Мы отвечаем всем.\n\nС уважением,\nслужба поддержки Mail98\n(это письмо написано человеком)',
    {
      subject: 'Your mailbox is open',
      body: 'Hello!\n\nWelcome to Mail98. Your address is alexey_98@mail98.nom.\n\nYour mailbox holds two megabytes. That is enough for a lifetime, unless you have friends who paint.\n\nWrite to us about anything. We answer everybody.\n\nYours,\nMail98 Support\n(this letter was written by a person)',
    },
  ),
  letter(
    'english',
    '31.12.1998 19:30',
    'KaTeNoK_13 <katenok_13@mail98.nom>',
    'FOR WHO READS ENGLISH!!!',
    'Hello! I am Katya, sister of Alexey. If you read this and not the other letters, this is for you.\n\n1. In My Documents there is a folder "In English". I translated 20 pages, with my own hands.\n2. Who answers in English: Walter (walter@solderhall.rec), Dima (he has manuals), Olya (like a governess), me (like this).\n3. On the Internet: http://www.pixelpaw.rec is all in English, there is a cartoon. The encyclopedia http://www.knowlary.arts speaks both, press "In English" on the left, quite at the bottom.\n4. In the chat go to #porch. There are two chairs.\n5. The paper clip also learned. Do not laugh at it, it tries.\n\nHappy New Year!!! HI!!!\n\nK.',
  ),
  letter(
    'tournament',
    '27.09.1998 12:40',
    'Компьютерный клуб «Brennhold» <club@brennhold-club.rec>',
    'Спасибо за игру',
    'Команде «Правый мост»!\n\nСпасибо за игру. Счёт 3:47 занесён на доску почёта. Доска у нас одна, так что занесён он туда же, куда и победители, только снизу.\n\nВ зале забыто:\n - отвёртка крестовая, 1 шт.\n - Сеня (забран мамой в 21:15)\n\nТолик',
  ),
  letter(
    'vacuum',
    '11.12.1998 01:20',
    'Дима Соколов <sokolov@mail98.nom>',
    'Re: овца и нагрузка процессора',
    '> сколько процентов она ест\n\nОдин и две десятых. Когда смотрит на тебя, один и восемь.\n\nЯ разобрал FLEECY.DRV. Там семь состояний: идёт, ест, падает, отряхивается, идёт, идёт, идёт. Последние три разные. Чем отличаются, из кода не видно.\n\nДиплом стоит. Овца идёт.\n\nД.',
  ),
  letter(
    'chess',
    '21.12.1998 15:02',
    'Борис (Новосибирск) <boris.nsk@mail98.nom>',
    'Думаю (для Сергея Павловича)',
    'Сергей, здравствуйте.\n\nПишу на адрес сына, ваш ящик опять полный (антенна?).\n\nПо поводу 11. d4. Думаю. Не торопите, у нас минус тридцать, в такую погоду ферзя из дома не выводят.\n\nБорис',
  ),
  letter(
    'chain',
    '18.12.1998 09:54',
    mishka,
    'Fw: Fw: Fw: ВНИМАНИЕ!!! ПЕРЕШЛИТЕ ВСЕМ!!!',
    '>>> По сети гуляет страшный вирус Tumble99! Он приходит в письме «С Новым годом!!» и показывает салют!!!\n>>> Перешлите это всем, кого знаете!\n\nПереслал! Теперь я спокоен.\n\nМ.',
  ),
  letter(
    'sheep-answer',
    '25.12.1998 03:47',
    olya,
    'Re: (без темы)',
    '> Оля, пойдём 31-го смотреть, как овцы встречают Новый год?\n\nТвои к моим или мои к твоим?',
  ),
  letter(
    'quorvex',
    '29.12.1998 18:00',
    'Quorvex Customer Care <support@quorvex.firm>',
    'Orvane 98 и 2000 год: официальное заявление',
    'Уважаемый пользователь,\n\nв связи с многочисленными вопросами сообщаем: Orvane 98 полностью готова к 2000 году. Мы перевели часы на испытательном компьютере, и он продолжил работать.\n\nЧерез неделю он попросил отпуск. Мы считаем это совпадением.\n\nКорпорация Quorvex, www.quorvex.firm',
    {
      subject: 'Orvane 98 and the year 2000: official statement',
      body: 'Dear user,\n\nin reply to many questions we inform you that Orvane 98 is fully prepared for the year 2000. We set the clock of a test computer forward, and it went on working.\n\nA week later it asked for leave. We regard this as a coincidence.\n\nQuorvex Corporation, www.quorvex.firm',
    },
  ),
  letter(
    'playmoor',
    '30.12.1998 13:33',
    'Редакция «Playmoor» <editor@playmoor.rec>',
    'С наступающим! (и насчёт главы)',
    'Здравствуйте, Алексей!\n\nПоздравляем и скромно напоминаем: третья глава. Мы уже нарисовали к ней кактус.\n\nЕсли сами не успеваете, передайте роман в надёжные руки. Бывает, книгу начинает один человек, а дописывает тот, кто сел за его стол.\n\nРедакция',
  ),
  letter(
    'handover',
    '31.12.1998 19:05',
    'Алексей Иванов <ivanovy@mail98.nom>',
    'Почта теперь тоже твоя',
    'Привет!\n\nЭто Алексей, с нового компьютера. Старый теперь твой, вместе с этим ящиком и шестизначным номером в Pingle. Номер береги: Мишка уверен, что однажды он будет чего-то стоить.\n\nДрузья знают, что за столом другой человек. По привычке все будут звать тебя Лёхой. Если хочешь иначе, так и напиши: «Меня зовут…» Они запомнят. Бабушка тоже запомнит, но звать будет Лёшенькой, это не лечится.\n\nКому писать, лежит в «Адресах». Пиши о чём угодно, отвечают все, просто не сразу: линия у нас одна, а мама говорит долго.\n\nС Новым годом!\nАлексей\n\nP.S. ЭТО КАТЯ!! он тебе не сказал что долги тоже переходят. подробности в отдельном письме',
    {
      from: 'Alexey Ivanov <ivanovy@mail98.nom>',
      subject: 'The mail is yours now, too',
      body: 'Hi!\n\nThis is Alexey, on the new computer. The old one is yours now, with this mailbox and the six-digit number in Pingle. Take care of the number: Mishka is sure that it will be worth something one day.\n\nMy friends know that somebody else sits at the desk. Out of habit all of them will call you Lyokha. If you would rather be called something else, write so: "My name is..." They will remember. Grandma will remember, too, but she will call you Lyoshenka. There is no cure.\n\nWhom to write to stands in the address book. Write about anything. Everybody answers, only not at once: we have one line, and Mom talks long.\n\nHappy New Year!\nAlexey\n\nP.S. THIS IS KATYA!! he did not tell you that you take over the debts, too. details in a separate letter',
    },
  ),
  letter(
    'debts',
    '31.12.1998 19:11',
    'KaTeNoK_13 <katenok_13@mail98.nom>',
    'ДОЛГИ!!! (отдельное письмо)',
    'здравствуй новый хозяин!!!\n\nмежду прочим этот комп должен мне 20 минут, 1 мороженое и 1 уважение. см. файл «Что мне должен брат», только ты его НЕ ЧИТАЛ потому что папка называется НЕ ТРОГАТЬ\n\nжду предложений\n\nКатя',
    {
      subject: 'DEBTS!!! (a separate letter)',
      body: 'hello new owner!!!\n\nby the way this computer owes me 20 minutes, 1 ice cream and 1 respect. see the file "What my brother owes me", only you did NOT READ it because the folder is called DO NOT TOUCH\n\nI await proposals\n\nKatya',
    },
  ),
  letter(
    'grandmother',
    '01.01.1999 11:30',
    'Рита (для бабушки Зины) <rita_snegiri@mail98.nom>',
    'С Новым годом',
    'лёшенька с новым годом здоровья и чтобы линия не рвалась\n\nкатя сказала что теперь за твоей машиной другой человек сидит ты ему скажи пусть тоже кушает\n\nснегу навалило дверь открывается внутрь слава богу\n\nцелую обоих бабушка зина\n\nP. S. Добрый день, это соседка Рита. Пишите, я всё читаю ей вслух. Она делает вид, что слушает радио, но радио выключает.',
  ),
  letter(
    'welcome-mishka',
    '01.01.1999 16:20',
    mishka,
    'ну что, включил???',
    'Здорово!\n\nЯ Мишка, живу над тобой. Если слышишь, как что-то катится, это подшипник.\n\nЛёха сказал, ты теперь за его машиной. Машина отличная, я сам собирал. Три правила:\n\n1. Вентилятор должен ГУДЕТЬ.\n2. Не гудит — пиши мне.\n3. Найдёшь отвёртку с буквой М — пиши мне!!!\n\nНу и просто так пиши.\n\nМишка',
  ),

  letter(
    'walter',
    '30.12.1998 23:50',
    'Walter Pruitt <walter@solderhall.rec>',
    'Wrong number, right person',
    'Dear Alexey,\n\nyou do not know me. My modem dialed Moscow by itself on the second of November, at quarter to four in the morning your time, and heard yours doing the same. They seemed to get along.\n\nI am seventy-four, I live in Brennhold, and I have been listening to the sky since 1947. If you or whoever sits at your desk would care to write, I answer everything. English only, I am afraid, and slowly.\n\nWhat can you see from your window? I collect windows.\n\n73,\nWalt\n\nP.S. My board is called the Porch: 814-555-0147. Two chairs. On Relaycove we sit in #porch.',
  ),

  own(
    'to-olya',
    'sent',
    '24.12.1998 21:09',
    olya,
    '(без темы)',
    'Оля, пойдём 31-го смотреть, как овцы встречают Новый год?',
  ),
  own(
    'to-dima',
    'sent',
    '05.11.1998 01:31',
    'Дима Соколов <sokolov@mail98.nom>',
    '1420',
    'Дим, привет! Письмо большое, положил файлом. Если коротко: модем сам снял трубку, скорость 1420, паузы 1, 2, 3, 5, 8. Скажи, что это прошивка шутит.\n\nЛёха',
  ),

  own(
    'olya-3',
    'drafts',
    '04.11.1998 23:14',
    olya,
    'Овцы',
    'Оля, здравствуй!\n\nКак твоя овца? Моя хорошо. Если твоей скучно, моя могла бы\n\n(нет. получается, что это овца тебя приглашает. хотя, может, так и лучше)',
  ),
  own(
    'olya-5',
    'drafts',
    '17.11.1998 02:40',
    olya,
    'Вопрос по матану',
    'Оля, привет. У меня вопрос по четырнадцатой лекции. Там у тебя на полях нарисован снег. Это к доказательству или сам по себе?',
  ),
  own(
    'olya-6',
    'drafts',
    '24.11.1998 03:48',
    olya,
    'не спишь?',
    'Сейчас было опять. Если ты тоже слышала, то можно я просто позвоню и помолчу?',
  ),

  {
    ...letter(
      'money',
      '02.12.1998 04:04',
      'BIG MONEY 98 <rich@big-money-98.firm>',
      'Ты уже миллионер, просто ещё не знаешь!',
      'Дорогой друг!\n\nПошли один рубль каждому из десяти человек в этом списке, впиши себя снизу, и через месяц тебе придёт 600 000 рублей!\n\nЭто не обман, это математика!!!\n\n(Приписка: «Показал Крохину. Смеялся до слёз, поставил задачей на экзамен. Л.»)',
    ),
    folder: 'deleted',
  },
];
