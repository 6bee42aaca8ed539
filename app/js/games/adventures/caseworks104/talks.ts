/*
 * Holds most of the case's conversations and gathers them, with those written in neighbouring
 * files, into the `talks` table. A conversation has an optional greeting and a list of options;
 * `when` decides from the current game state whether an option is offered, and `run` gives the
 * reply as text, a list of replies or a script. Most replies are only talk, while a few scripts
 * move the story on by setting flags and moving actors. Progress is kept on `g`, not in this
 * module, so the tables themselves stay constant. Option ids are also used by the walkthrough in
 * solution.ts: the text may be reworded freely, the ids may not.
 */
import type { Conversation, Script } from '../kit/records.ts';
import { bye, round } from '../kit/stage/deeds.ts';
import type { Game } from '../kit/stage/game.ts';
import { lines } from '../kit/stage/lines.ts';
import { advice } from './advice.ts';
import { harnic2, harnicTalk, sectitle } from './agent.ts';
import { bugcall, callQuenna, callWhiteHouse, whcall } from './calls.ts';
import { gaveltonTalk } from './election.ts';

/**
 * The option texts here name actions, such as calling one's mother, and are not words that Drovik
 * speaks, so every option sets `say: false`. There is no greeting either, as nobody is on the line
 * until a number is chosen.
 */
const phone: Conversation = {
  options: [
    {
      id: 'chief',
      text: 'Позвонить комиссару.',
      icon: 'phone',
      say: false,
      *run(g: Game): Script {
        // The greeting is drawn at random, so the same one may come twice running; only the line
        // after it carries the hint.
        yield g.line(
          'chief',
          g.rng.pick([
            'Комиссар. Кивните в трубку, у нас теперь так положено.',
            'Комиссар. Голосую за того, кто положит трубку первым.',
            'Комиссар. Говорите, пока громкоговоритель дышит.',
          ]),
        );
        // The advice is worked out on each call, so it follows the current state. Plimb's `next`
        // option reads the same object through its `plimb` field, which keeps the two hints in one
        // place.
        yield g.line('chief', advice(g).chief);
      },
    },
    {
      id: 'booth',
      text: 'Набрать 555-04-98, будку на лужайке.',
      icon: 'harnic',
      say: false,
      // Needs the number learnt at the booth and closes for good once the puppet is down. The
      // walkthrough step 'please hold' accepts `puppetDown` for this very reason.
      when: ({ flags }) => flags.knowNumber && !flags.puppetDown,
      run: callWhiteHouse,
    },
    {
      id: 'quenna',
      text: 'Позвонить Квенне. Голосом кандидата.',
      icon: 'quenna',
      say: false,
      // Knowing who he is suffices to open the call, although the walkthrough first collects the
      // army, roads and term answers as well. Once `quennaCalled` is set the option goes away, so
      // the call cannot be started again from here.
      when: ({ flags }) => flags.election && !flags.quennaCalled && flags.saidWho,
      run: callQuenna,
    },
    {
      id: 'hotline',
      text: 'Позвонить на линию избирателя.',
      icon: 'phone',
      say: false,
      run: [
        lines`
          slogan: ВЫ ПОЗВОНИЛИ НА ЛИНИЮ ИЗБИРАТЕЛЯ! ЕСЛИ ВЫ ЗА, НАЖМИТЕ ОДИН! ЕСЛИ ПРОТИВ, НАЖМИТЕ ОДИН СИЛЬНЕЕ!
          drovik: А если мне всё равно?
          slogan: СПАСИБО ЗА ПОДДЕРЖКУ!
        `,
        lines`
          slogan: ВАШ ГОЛОС УЖЕ УЧТЁН!
          drovik: Я ещё не голосовал.
          slogan: МЫ ВАС ЗНАЕМ!
        `,
        lines`
          drovik: Скажите, вы человек?
          slogan: …ПО ЧЕТВЕРГАМ.
          drovik: Как же вы там всё время кричите?
          slogan: КНОПКА ЗАЛИПЛА. Простите. СПАСИБО, ЧТО СПРОСИЛИ!
        `,
        'slogan: …это снова вы? ПРИЯТНО! НАС РЕДКО ПЕРЕЗВАНИВАЮТ!',
      ],
    },
    {
      id: 'mother',
      text: 'Позвонить маме.',
      icon: 'phone',
      say: false,
      run: [
        lines`
          mother: Ты голосовал?
          drovik: Ещё нет, мама.
          mother: А поел?
        `,
        lines`
          mother: Соседский сын пошёл в депутаты. Мать не спит.
          drovik: Гордится?
          mother: Боится, что вернётся.
        `,
        lines`
          drovik: Мама, Плимб идёт в президенты.
          mother: Пусть идёт. Только в шапке.
        `,
        'mother: Я за тебя проголосовала. Тебя нет в списке, я дописала. Там все дописывают.',
      ],
    },
    { ...bye, text: 'Положить трубку.', say: false, run: (g: Game) => g.sfx('hangup') },
  ],
};

/**
 * Listed in `talks` as `plimb`, the id under which he also speaks.
 */
const partnerTalk: Conversation = {
  // A function rather than a fixed greeting, so that `elected` is read when the talk opens. The
  // two sets have separate keys, 'plimb.president' and 'plimb.hello', which keeps their progress
  // apart when he changes office.
  start: ({ flags }: Game) =>
    flags.elected
      ? round(
          'plimb.president',
          'plimb: Президент слушает! Обоими!',
          'plimb: Дровик, мне нельзя говорить «ой» на всю страну! Ой!',
          'plimb: Меня охраняют! От тебя тоже! Но я сказал, что ты мой!',
        )
      : round(
          'plimb.hello',
          'plimb: Я за! А что?',
          'plimb: Говори! Только без обещаний, у меня от них уши потеют!',
          'plimb: Слушаю! Тебя и вон ту трубу на столбе!',
        ),
  options: [
    { id: 'next', text: 'Что делаем дальше?', icon: 'q', run: (g: Game) => `plimb: ${advice(g).plimb}` },
    {
      id: 'programme',
      text: 'У тебя есть программа?',
      icon: 'duck',
      // Asks only for `election` and does not exclude `elected`, so winning does not by itself
      // take the programme away. Nibbet's `vote` option, by contrast, closes on the win.
      when: ({ flags }) => flags.election,
      run: [
        lines`
          plimb: Есть! Первое: всем привет! Второе: всем сыр! Третье я забыл, но оно доброе!
          drovik: А экономика?
          plimb: Это и есть второе!
        `,
        lines`
          plimb: Я отменю понедельник! Его никто не просил!
          slogan: ПОНЕДЕЛЬНИК НЕ СДА…
          plimb: И вот эту трубу! Нет, она одинокая! Пусть говорит!
        `,
        'plimb: Ещё я раздам всем по кнопке! Чтобы никому не было обидно! Нет? А почему ты побледнел?',
      ],
    },
    {
      id: 'decrees',
      text: 'Что ты сегодня подписал?',
      icon: 'formok',
      // The decrees are numbered from one to six in their own text, so new ones have to go in at
      // the matching place in the list.
      when: ({ flags }) => flags.elected,
      run: [
        lines`
          plimb: Указ номер один! «Привет!»
          drovik: И всё?
          plimb: Там ещё восклицательный знак! Он вступает в силу сразу!
        `,
        lines`
          plimb: Указ номер два! Лужи охраняются государством! Прыгать можно!
        `,
        lines`
          plimb: Указ номер три! Пуговицу, которая потерялась, искать всей страной!
          drovik: Чью пуговицу?
          plimb: Любую! Им же всем страшно!
        `,
        lines`
          plimb: Указ номер четыре я не подписал! Там было написано «секретно», и я не стал подглядывать!
        `,
        lines`
          plimb: Указ номер пять! Твой день рождения теперь праздник!
          drovik: У меня он в ноябре.
          plimb: Я попросил Харника подвинуть ноябрь!
        `,
        'plimb: Указ номер шесть! Отменить указ номер шесть! Я запутался и лёг!',
      ],
    },
    {
      id: 'guards',
      text: 'Тебя хорошо охраняют?',
      icon: 'harnic',
      when: ({ flags }) => flags.elected,
      run: [
        lines`
          plimb: Очень! Меня не пустили в туалет без пропуска!
          drovik: А пропуск у кого?
          plimb: У меня! Я сам его подписал! С той стороны!
        `,
        'plimb: Они проверили мой бутерброд! Весь! Теперь бутерброд безопасный, и его нет!',
      ],
    },
    {
      id: 'mood',
      text: 'Как настроение?',
      icon: 'cloud',
      run: [
        lines`
          plimb: Единогласное! А твоё?
          drovik: Воздержался.
        `,
        lines`
          plimb: Я хотел погрустить, но не набрал кворум!
        `,
        'plimb: Радостно! С небольшой оппозицией в животе!',
      ],
    },
    {
      id: 'glove',
      text: 'Дай мне твою перчатку.',
      icon: 'glove',
      // Offered only while the glove is of use: after it is taken and before it has brought the
      // puppet down. The reply hands nothing over and sets no flag; the deed itself is `glove >
      // pres` in the oval.
      when: ({ flags }) => flags.gloveTaken && !flags.puppetDown,
      run: lines`
        plimb: Бери! Но бью я! У неё мой размер и мой характер!
      `,
    },
    { ...bye, text: 'Работаем дальше.', run: lines`plimb: Принято! Единогласно! Я поднял оба уха!` },
  ],
};

/**
 * Nibbet is here for colour and prices: none of his options changes a flag, so his lines can be
 * edited without touching the course of the case.
 */
const nibbet: Conversation = {
  start: [
    lines`
      nibbet: Я в отпуске. Отпуск по двадцать центов минута.
      drovik: Ты двадцать лет не брал отпуска.
      nibbet: Я его копил. Теперь трачу при всех.
    `,
    'nibbet: Осторожнее с волной. Она оплачена.',
  ],
  options: [
    {
      id: 'why',
      text: 'Почему в президентском пруду?',
      icon: 'nibbet',
      run: [
        lines`
          nibbet: Народный пруд. Я народ. Остальной народ стесняется.
          nibbet: И тут тёплое течение. Из-под монумента. Пар идёт по ночам.
          drovik: Из-под монумента?
          nibbet: Не спрашивайте отдыхающего о работе.
        `,
        'nibbet: Иногда в воде появляется труба и смотрит. Я ей показываю билет.',
      ],
    },
    {
      id: 'vote',
      text: 'За кого голосуешь?',
      icon: 'gavelton',
      // Together with the `plimb` option below this follows the vote. Before `election` neither is
      // shown, during it only this one, and after `elected` only the other.
      when: ({ flags }) => flags.election && !flags.elected,
      run: [
        lines`
          nibbet: За обоих. По разу за плату, по разу за другую плату.
        `,
        'nibbet: Камень надёжнее. Его можно заложить.',
      ],
    },
    {
      id: 'plimb',
      text: 'Плимб теперь президент.',
      icon: 'plimb',
      when: ({ flags }) => flags.elected,
      run: [
        lines`
          nibbet: Знаю. Курс сыра вырос втрое. Я купил утром.
          drovik: Откуда ты знал утром?
          nibbet: Я видел второго кандидата. Он голосовать пришёл ногами по постаменту.
        `,
        'nibbet: Передайте господину президенту: в норе на Главной нужен тротуар. Внутри.',
      ],
    },
    { ...bye, text: 'Отдыхай.', run: lines`nibbet: Я это и делаю. Отойдите, вы мне работаете в лицо.` },
  ],
};

/**
 * Vottle's talk explains what the shop has and costs but gives nothing away. The sausage and the
 * serum are obtained by deeds in the shop, which is why the options below test flags that no reply
 * here sets.
 */
const vottle: Conversation = {
  start: round(
    'vottle.hello',
    'vottle: Стой! Граница! Предъявите кошелёк!',
    'vottle: Говорите! Вольная лавка Воттлова признаёт только наличные!',
    'vottle: Въезд бесплатный! Выезд с покупкой!',
  ),
  options: [
    {
      id: 'free',
      text: 'Почему на лавке флаг?',
      icon: 'vottlov',
      run: [
        lines`
          vottle: Отделился! Теперь я страна! Население один, валюта моя, налогов ноль!
          drovik: А красный почему?
          vottle: Цены. Красный цвет: осторожно, подскочили.
          vottle: И зовите меня Воттлов. Для заграницы полагается подлиннее.
        `,
        lines`
          vottle: У меня гимн! «Дзынь»! Встаньте!
          plimb: Я стою! Я просто такой!
        `,
      ],
    },
    {
      id: 'weenies',
      text: 'Сколько лет вашим сосискам?',
      icon: 'weenie',
      // Goes once the sausages are dated, since the question of their age is then settled.
      when: ({ flags }) => !flags.weeniesDated,
      run: [
        lines`
          vottle: Свежие! С открытия лавки!
          drovik: А когда она открылась?
          vottle: Никто не помнит. Меня тогда тоже не было. Сосиски были.
        `,
        'vottle: Берите одну на пробу! Жевать запрещаю: музейная ценность! Может быть!',
      ],
    },
    {
      id: 'serum',
      text: 'Мне нужна сыворотка правды.',
      icon: 'serum',
      // Shown from the election until the serum is in hand. The reply only names the price and
      // hints that old things get state money; the walkthrough dates the sausage and funds the
      // shop before it comes for the serum.
      when: ({ flags }) => flags.elected && !flags.serumGot,
      run: [
        lines`
          vottle: Есть. Один пузырёк. Сто миллионов.
          drovik: За правду?
          vottle: За неё больше никто не берёт, вот и дорожает. Правительство у вас при деньгах, я слышал. На старину.
          drovik: Ваша лавка не старина.
          vottle: А вы докажите обратное! Вы же сыск!
        `,
        'vottle: Сто миллионов. Могу дать полправды за пятьдесят.',
      ],
    },
    {
      id: 'rocket',
      text: 'Простите за ракету.',
      icon: 'beacon',
      // A single string instead of a list, so there is just one answer however often he is asked.
      when: ({ flags }) => flags.vottleShot,
      run: 'vottle: Двенадцать долларов тарелка, восемь испуг, ракету оставляю себе! Мы квиты, платите!',
    },
    {
      ...bye,
      text: 'Мы за границу. То есть на улицу.',
      run: lines`vottle: Ничего не вывозить! Воздух тоже! Выдохните!`,
    },
  ],
};

/**
 * Of Quenna's options only `tiki` changes the story. The rest prepare the player for the call from
 * a candidate, the sausage and her holiday.
 */
const quenna: Conversation = {
  start: round(
    'quenna.hello',
    'quenna: Контора «Дата». Свидания и датировка. Сколько лет вашему одиночеству?',
    'quenna: Садитесь. Встаньте. Я примеряю вас к вечности. …Не налезла.',
  ),
  options: [
    {
      id: 'firm',
      text: 'Вы больше не психолог?',
      icon: 'hearts',
      run: [
        lines`
          quenna: Я слушала, как люди не любят. Теперь хочу видеть, как наоборот. Тариф тот же.
          quenna: А это датомер. Показывает, сколько чувству лет. С точностью до тысячелетия.
        `,
        'quenna: Вчера свела двоих. Им по сорок, любви восемь минут. Уже ссорятся как взрослые.',
      ],
    },
    {
      id: 'who',
      text: 'А кого ищете вы?',
      icon: 'gavelton',
      // Hints at the stone candidate, so it is withdrawn at the win; the `statue` option, about
      // how that ended, takes over on the same flag.
      when: ({ flags }) => !flags.elected,
      run: [
        lines`
          quenna: Мужчину, за которым как за каменной стеной. Чтобы высокий. Чтобы не уходил из комнаты. Чтобы молчал, но басом.
          drovik: Такие бывают?
          quenna: Если такой позвонит, я приеду сразу. Фата в сумочке. …Это для другой роли.
        `,
        'quenna: Каменной. Стеной. Я даже на вывеске написала.',
      ],
    },
    {
      id: 'tiki',
      text: 'Сколько лет вашему идолу?',
      icon: 'tiki',
      // The script below sets this flag itself, so the idol can be dated just once and the option
      // then disappears.
      when: ({ flags }) => !flags.tikiDated,
      *run(g: Game): Script {
        g.sfx('servo');
        // `lines` returns a function that takes the game, hence the call with `(g)` and the
        // `yield*` to play it inside a script. Where a `run` is nothing but lines, the function is
        // handed over uncalled.
        yield* lines`
          quenna: Моему малышу? Датомер! …Две тысячи лет!
          drovik: На нём наклейка: «Сделано в четверг».
          quenna: Не написано, в какой!
          quenna: Получается, моя контора стоит вокруг древности. На старину государство даёт деньги. Жаль, я не знаю никого в государстве.
        `(g);
        // Set after the dialogue has been played, so a script cut short before this point leaves
        // the option open to be asked again.
        g.flags.tikiDated = true;
        // Answers her complaint that she knows nobody in the government, which makes sense only
        // when Plimb is president.
        if (g.flags.elected) yield g.say('plimb', 'Я знаю! Это я!');
      },
    },
    {
      id: 'weenie',
      text: 'Датируйте сосиску.',
      icon: 'weenie',
      // Takes the whole game and not just its flags, because the inventory has to be asked too.
      // Both replies are refusals and leave `weeniesDated` alone; the second tells the player to
      // come back with the sausage when she has left.
      when: (g: Game) => g.has('weenie') && !g.flags.weeniesDated,
      run: [
        'quenna: Сосиску? Я датирую чувства! К ней никто ничего не… Уберите. Она смотрит на меня, как мой первый муж.',
        'quenna: Пока я здесь, аппарат не опустится до мясного. Когда уеду, делайте что хотите.',
      ],
    },
    {
      id: 'statue',
      text: 'Вы в порядке? После выборов.',
      icon: 'hearts',
      when: ({ flags }) => flags.elected,
      run: [
        lines`
          quenna: Он треснул из-за меня. Из-за меня ещё никто не трескался.
          drovik: Он топчет страну.
          quenna: Переживает. Мне бы уехать. На острова. Были бы сто миллионов.
        `,
        'quenna: Передайте ему, если догоните: я не сержусь. Я записала его возраст. Двести четыре. Это не разница.',
      ],
    },
    { ...bye, text: 'Мне пора.', run: lines`quenna: Свидание окончено. Дату следующего вам сообщит вечность.` },
  ],
};

/**
 * Oddrick stands guard over his delivery sign. The talk matters mainly for `vanish`, which takes
 * him off the scene for a while so that the sign can be taken.
 */
const oddrick: Conversation = {
  start: round(
    'oddrick.hello',
    'oddrick: Мир вам. С доставкой или с собой?',
    'oddrick: Вы вернулись. Я это предвидел и вышел на ящики.',
    'oddrick: Дышите. Первый вдох бесплатно.',
  ),
  options: [
    {
      id: 'you',
      text: 'Вы же были гуру на телевидении.',
      icon: 'oddrick',
      run: [
        lines`
          oddrick: Экран мал для света. На улице свет помещается весь, кроме дождя.
          drovik: Вас уволили.
          oddrick: Я отпустил их.
        `,
        'oddrick: Скоро я поднимусь выше. Намного. Оттуда, говорят, видно, кто не спокоен.',
      ],
    },
    {
      id: 'sign',
      text: 'Что за доставка?',
      icon: 'delivery',
      // Once the sign has been taken there is nothing left to ask about, and his plea not to touch
      // it would come too late.
      when: ({ flags }) => !flags.deliveryTaken,
      run: [
        lines`
          oddrick: Просветление на дом. Клиент ждёт на крыльце, я прихожу.
          drovik: А почему не заходите?
          oddrick: Внутри мебель. Она приземляет.
        `,
        'oddrick: Вывеску не трогайте. Без неё люди подумают, что я просто стою.',
      ],
    },
    {
      id: 'vanish',
      text: 'А исчезнуть вы можете?',
      icon: 'cloud',
      // Has no `when`, so he can be sent away as often as needed; the walkthrough does it twice in
      // one step.
      *run(g: Game): Script {
        // The dialogue is closed before he vanishes, so that the player is free to act in the
        // short time he is gone.
        g.endDialog();
        // Delegating with `yield*` keeps the whole disappearance inside this option's script,
        // which ends only when `vanish` does.
        yield* vanish(g);
      },
    },
    {
      id: 'vote',
      text: 'За кого голосует просветлённый?',
      icon: 'gavelton',
      when: ({ flags }) => flags.election && !flags.elected,
      run: 'oddrick: Я голосую за паузу. …Вы слышали? Единогласно.',
    },
    { ...bye, text: 'Нам пора.', run: lines`oddrick: Идите. Оставьте тяжёлое. Особенно мелочь.` },
  ],
};

/** He breathes in, and there is less of him. */
export function* vanish(g: Game): Script {
  // The actor is fetched once and changed twice: first into the magic pose, then out of sight.
  const guru = g.actor('oddrick');
  yield g.say('oddrick', 'Вдох. Выдох. Ещё вдо…');
  // `keepAct` goes with the pose so that it holds through the chime and the 0.9 pause; both are
  // undone together below.
  Object.assign(guru, { act: 'magic', keepAct: true });
  g.sfx('chime');
  yield 0.9;
  // The flash is raised just before he is hidden and covers the jump from visible to gone.
  // Swapping the two steps around a pause would let the player see him blink out.
  g.fx.flash = 0.4;
  // The pose is cleared along with the visibility, so he does not turn up again still stuck in the
  // magic act.
  Object.assign(guru, { visible: false, act: '', keepAct: false });
  // Stores a moment and not a duration: vanishing at time 100 gives 109. A second disappearance
  // overwrites it and so starts a new nine. It is noted before Plimb's line, so any game time that
  // passes while he speaks is taken from the nine.
  g.visit.oddrickBack = g.time + 9;
  yield g.say('plimb', 'Его нет! Дровик, делай скорее то, что при нём нельзя!');
}

/**
 * The president agrees with everything and decides nothing: no option has a condition or sets a
 * flag. The replies merely point at the strings, with Pabbet speaking for him, while the cure is a
 * deed with the glove.
 */
const president: Conversation = {
  start: [
    lines`
      pres: Здравствуйте! Я согласен!
      drovik: С чем?
      pres: Уже согласен!
    `,
    'pres: Да! Да! Да! Следующий!',
  ],
  options: [
    {
      id: 'sign',
      text: 'Вы всё подписываете?',
      icon: 'pres',
      run: [
        lines`
          pres: Всё! Вот закон о том, что четверг считается!
          drovik: Считается чем?
          pres: Я согласен!
        `,
        lines`
          plimb: Господин президент, а вы деревянный?
          pabbet: Он твёрдый. Это разные вещи. Не нагибайтесь, мальчик.
        `,
      ],
    },
    {
      id: 'voice',
      text: 'Почему у агента двигаются губы?',
      icon: 'agentp',
      run: [
        lines`
          pabbet: Я молюсь за президента.
          pres: Он молится за меня!
          drovik: Вы говорите по очереди.
          pabbet: Воспитание.
          pres: Воспитание!
        `,
        'pabbet: Ещё один вопрос про губы, и вы выйдете. Сами. Быстрее, чем шли.',
      ],
    },
    {
      id: 'war',
      text: 'Что за той дверью?',
      icon: 'q',
      run: 'pres: Там ничего! Я согласен, что там ничего! Очень толстое!',
    },
    {
      id: 'family',
      text: 'У вас есть семья?',
      icon: 'hearts',
      run: [
        lines`
          pres: Есть! Тумбочка!
          pabbet: Он шутит.
          pres: И два стула!
          pabbet: Господин президент устал. Господин президент, устаньте.
        `,
        'pres: Мы все вышли из одной доски!',
      ],
    },
    {
      id: 'no',
      text: 'Скажите «нет».',
      icon: 'pres',
      run: [
        lines`
          pres: Д… Не… Д… Скрип!
          pabbet: Что вы с ним делаете?! У него на это слово нет нитки!
        `,
        lines`
          plimb: Скажите «непременно»! Там внутри есть «не»!
          pres: …Непременно! Я согласен!
          plimb: Почти!
        `,
      ],
    },
    { ...bye, text: 'Спасибо за внимание.', run: lines`pres: Приходите голосовать! Или не приходите! Я за!` },
  ],
};

/**
 * True while Pabbet can be lured away: the governor has come, the phone messages have been heard
 * and Pabbet is still at his post. The messages count because the `cent` option quotes Don
 * Borrel's call.
 */
const isShort = ({ flags }: Game) => flags.zenockIn && flags.machineDone && !flags.pabbetOut;

/**
 * This talk removes the puppet's keeper. `count` lets the player learn of the missing cent, and
 * `cent` uses it to send Pabbet and then Zenock out of the room.
 */
const pabbet: Conversation = {
  start: round(
    'pabbet.hello',
    'pabbet: Агент П. Я тут охраняю. Мы не знакомы. И семья у меня обычная.',
    'pabbet: Опять вы. Я вас не помню с прошлого дела.',
  ),
  options: [
    {
      id: 'know',
      text: 'Пабет, вы были бухгалтером мафии.',
      icon: 'agentp',
      run: [
        lines`
          pabbet: Тише, сын мой. Копилки мы вернули. А семье надо что-то есть. Семья ест бюджет.
          drovik: И давно он у вас на нитках?
          pabbet: Третью неделю. Предыдущий нитки просил сам.
        `,
        'pabbet: Один кивок: доллар. Сорок кивков в минуту. Посчитайте сами, мне нельзя, я растрогаюсь.',
      ],
    },
    {
      id: 'count',
      text: 'Что-то не сходится?',
      icon: 'coin',
      // Asks for less than `isShort`: with `zenockIn` set and `machineDone` not, the player hears
      // of the missing cent but cannot yet use Don Borrel's words.
      when: ({ flags }) => flags.zenockIn && !flags.pabbetOut,
      run: [
        lines`
          pabbet: Казна. Утром сошлась. Потом зашёл этот губернатор, и не хватает цента.
          zenock: Я ничего не брал! Я просто стоял рядом с центом!
          pabbet: Дон Боррель спросит. Дон всегда спрашивает.
        `,
        'pabbet: Сорок миллиардов на месте. Цента нет. Я не сплю. Я вообще плюшевый, но раньше спал.',
      ],
    },
    {
      id: 'cent',
      text: 'Дон Боррель звонил. Про цент.',
      icon: 'borrel',
      when: isShort,
      // Plays as one scene: frightened talk, Pabbet's exit, Zenock's exit, then the president
      // running down. Both men must be gone before the last lines, which show him nodding without
      // help.
      *run(g: Game): Script {
        // Closes the option menu first, as the one he was talking to is about to walk out of the
        // conversation.
        g.endDialog();
        yield* lines`
          pabbet: Он… знает?
          drovik: Сказал: «Если не сойдётся хоть на цент, пусть не возвращается».
          pabbet: Мама! Где он?! Куда он делся?!
          drovik: Кажется, укатился. На лужайку. Блестел.
          pabbet: Президент, молчать и кивать! Я на минуту! Он КРУГЛЫЙ, он далеко уйдёт!
        `(g);
        // Set before the first walk, so `isShort` is false from here on and the scene cannot be
        // offered a second time while he is still on his way out.
        g.flags.pabbetOut = true;
        // Holds the camera at 0 for both exits. Zero is a real lock position, and only the `null`
        // below releases it, so a test for truthiness would confuse the two.
        g.camLock = 0;
        // Marks him as moved by the script and drops any pose he was holding, so that he walks out
        // instead of keeping his old act.
        Object.assign(g.actor('pabbet'), { scripted: true, act: '', keepAct: false });
        // The script waits here until he has arrived. Placing him 'nowhere' any earlier would make
        // him vanish on the spot, before the door is heard.
        yield g.walkTo('pabbet', 36, 146, { free: true, speed: 2 });
        g.sfx('door');
        g.place('pabbet', 'nowhere');
        yield* lines`
          zenock: Я, пожалуй, тоже пойду. Мне вдруг захотелось положить что-нибудь на место.
        `(g);
        // Zenock follows more slowly, at 1.6 against 2, and leaves only after his own line, so the
        // two exits do not overlap.
        yield g.walkTo('zenock', 30, 150, { free: true, speed: 1.6 });
        g.place('zenock', 'nowhere');
        // The camera is given back before the closing lines, so the view can return to the
        // president and the partners.
        g.camLock = null;
        // The last question leads to the next deed: what cures a hypnotised man is the glove,
        // which the walkthrough now uses on the president.
        yield* lines`
          pres: Я… согл… э…
          plimb: Он кивает всё тише! Дровик, он что, загипнотизированный?
          drovik: В некотором смысле. Помнишь, чем это лечится?
        `(g);
      },
    },
    {
      id: 'mother',
      text: 'Как мама?',
      icon: 'pabbet',
      run: [
        lines`
          pabbet: Спасибо, что спросили. Гордится. Всему пледу рассказала.
          drovik: И что вы ей сказали?
          pabbet: Что работаю с куклами. Это же правда, сын мой. Я маме не вру.
        `,
        'pabbet: Она передала вам шапку. Вы её не заслужили. Но она передала.',
      ],
    },
    { ...bye, text: 'Не будем мешать.', run: lines`pabbet: Вы уже мешаете. Но вежливо. Семья это ценит.` },
  ],
};

/**
 * Zenock has no greeting and his options are always open, as nothing here depends on flags. His
 * jingling pocket hints at who has the cent, but asking him about it does not solve anything; that
 * works only through Pabbet's `cent`.
 */
const zenock: Conversation = {
  options: [
    {
      id: 'governor',
      text: 'Зенок, вы губернатор?!',
      icon: 'zenock',
      run: [
        lines`
          zenock: Я украл выборы.
          drovik: Как?
          zenock: Они лежали в корзине. Все бюллетени. Я люблю корзины.
        `,
        'zenock: Вернуть не могу: там теперь моя фамилия.',
      ],
    },
    {
      id: 'cent',
      text: 'Это вы взяли цент?',
      icon: 'coin',
      run: [
        lines`
          zenock: Я вылечился! Я теперь беру только крупное. Штаты.
          plimb: А что у вас в кармане звенит?
          zenock: Совесть. Мелкая.
        `,
        'zenock: Не смотрите на мой карман. Он стесняется.',
      ],
    },
    { ...bye, text: 'Держитесь.', run: lines`zenock: За что? Тут всё прибито.` },
  ],
};

/** She has waited for a war all her life, and would rather talk. */
const console: Conversation = {
  start: round(
    'console.hello',
    'computer: Здравствуйте. Вы по поводу конца света или просто так?',
    'computer: Слушаю. У меня сорок лет никто ничего не спрашивал, кроме пароля.',
    'computer: Говорите. Я сделаю вид, что занята.',
  ),
  options: [
    {
      id: 'password',
      text: 'А какой был пароль?',
      icon: 'q',
      run: [
        lines`
          computer: «Пароль».
          drovik: И никто не догадался?
          computer: Догадались все. Поэтому мне поставили детектор лжи.
        `,
        'computer: Теперь я проверяю искренность. Вы не представляете, как редко меня открывали.',
      ],
    },
    {
      id: 'wars',
      text: 'Часто воюете?',
      icon: 'beacon',
      run: [
        lines`
          computer: Один раз. В шестьдесят первом. Кто-то сел на пульт.
          plimb: И что было?
          computer: Извинились. Прислали цветы. Пульту.
        `,
        'computer: Между нами: ракеты старые. Половина заправлена лимонадом. Какая именно половина, я не помню.',
      ],
    },
    {
      id: 'lonely',
      text: 'Вам тут не скучно?',
      icon: 'cloud',
      run: [
        lines`
          computer: По вторникам приходил уборщик. Мы играли в крестики-нолики. Он всегда выигрывал.
          drovik: Вы же считаете миллион ходов в секунду.
          computer: Он был такой грустный, когда проигрывал.
        `,
        lines`
          plimb: Я буду к вам приходить! Я президент, у меня есть пропуск!
          computer: …Мои датчики показывают влажность. Это протечка. Не обращайте внимания.
        `,
      ],
    },
    {
      id: 'statue',
      text: 'Вы можете попасть в памятник?',
      icon: 'gavelton',
      run: [
        'computer: Я могу попасть в маяк. Что под маяком, меня не касается. Так мы все тут спим спокойно.',
        'computer: Маяк должен быть на спине. Спереди он заметит и обидится.',
      ],
    },
    { ...bye, text: 'Отдыхайте.', run: lines`computer: Спасибо. Я помигаю.` },
  ],
};

/**
 * The keys are the names that deeds use, as in `talk gavelton` or `talk oddrick`, and may differ
 * from the id of the speaker: the president is listed as `president` but speaks as `pres`. Keys
 * are plain strings to the type checker, so a misspelt one is not reported here. Note that
 * `console` in this module is the war room computer's conversation and hides the global of that
 * name, so `console.log` cannot be used here.
 */
export const talks: Readonly<Record<string, Conversation>> = {
  phone,
  plimb: partnerTalk,
  nibbet,
  vottle,
  quenna,
  oddrick,
  president,
  pabbet,
  zenock,
  gavelton: gaveltonTalk,
  harnic: harnicTalk,
  harnic2,
  sectitle,
  whcall,
  console,
  bugcall,
};
