/*
 * Builds the conversations of the cranes, the station and the looters as graphs of named nodes.
 * The first argument of talk is the opening node or a function that picks it from the game, and a
 * reply names the next node, with an optional condition and an optional effect; 'end' has no node
 * in these tables. Effects leave flags, items and quests behind, and later openings and conditions
 * read them. The parcel shows the path: grumlet hands it out, sultan takes it and sets
 * parcel_done, and grumlet then opens with 'earned'.
 */
import { changeRelation } from '../../rules/actors.ts';
import { addItem, countItem, hasItem, removeItem } from '../../rules/bag.ts';
import { formatMoney } from '../../rules/clock.ts';
import { later } from '../turns.ts';
import { active, back, both, bye, has, off, on, pay, pays, reply, say, since, talk, trade } from './speak.ts';

/**
 * Both prices must stand above camps: the reply texts call formatMoney on them while the object is
 * being built, so declaring them further down would throw as the module loads.
 */
const boxPrice = 9000;
/**
 * Asked instead of boxPrice once g.rep is 4 or more. The reply text, the pays condition and the
 * pay call all read the same constant, so the sum shown, checked and taken stay equal.
 */
const friendly = 7000;

/** The cranes, where one pays, and the station, where one is paid. */
export const camps = {
  sultan: talk((g) => (hasItem(g, 'grumlet_parcel') ? 'parcel' : 'hello'), {
    hello: say(
      since(
        on('peace'),
        'Брат пришёл! Бритый, стул ему! Прапор вчера коня потерял, слышишь? Ругался, как пел! Садись, говори, чего надо.',
        'Кто такой смелый, брат? Садись, гостем будешь. Я на этой реке родился, на барже, в шторм, мать одной рукой меня держала, другой якорь! Тут каждый гвоздь Султана знает. Говори.',
      ),
      reply('Сколько за проход?', 'toll', both(off('toll_paid'), off('peace'))),
      reply('Вот ваша ладья.', 'rook', both(has('rook'), off('peace')), (g) => {
        // There is one rook for two takers: the ensign at the bridge has a reply for it as well.
        // Taking it out of the bag here closes his, since that reply needs has('rook').
        removeItem(g, 'rook');
        // Peace changes the greeting in hello and hides the toll, rook and chess replies, so this
        // handover cannot run a second time.
        g.setFlag('peace');
        changeRelation(g, 'bandit', 90);
        // Works only on the actors in the list at this moment. All bandits among them lose their
        // anger, but friendly becomes true just for those with a person; a bandit whose person is
        // null is calmed and set to not friendly, even if he was friendly before.
        for (const a of g.actors) {
          if (a.faction !== 'bandit') continue;
          a.angry = false;
          a.friendly = a.person !== null; // Those of the cranes stand by him from now on.
        }
        // The reply asks for the rook and not for a started quest, so this may run for a player
        // who never promised to look for it. The ensign completes the same quest with 300 and 0,
        // against 800 and 2 here.
        g.completeQuest('chess', 800, 2);
        addItem(g, 'north');
      }),
      reply('С кем вы играете?', 'chess', off('peace')),
      reply('Что вы знаете о Грамлете?', 'grumlet'),
      bye,
    ),
    toll: say(
      'С чужого сто. Или скажи мне одну вещь, которую никому не говорил. Только правду, брат. Я людей по воде читаю, совру ли сам, не всегда знаю, а чужое враньё слышу, как течь.',
      reply('Вот сто.', 'paid', pays(100), (g) => {
        // The condition pays(100) and this payment are separate, so a new toll has to be written
        // in both places and in the spoken line.
        pay(g, 100);
        // The toll reply needs this flag off, so once it is set the question of the toll is no
        // longer offered in hello.
        g.setFlag('toll_paid');
        changeRelation(g, 'bandit', 25);
      }),
      reply('Я должен был лететь на «Кречет-2». Я опоздал.', 'story', undefined, (g) => {
        // The true story stands in for the money: same flag and same gain of 25 as the paid way,
        // but nothing is taken. A change to what the toll buys belongs in both effects.
        g.setFlag('toll_paid');
        changeRelation(g, 'bandit', 25);
      }),
      back,
    ),
    paid: say(
      'Взял. Мои не тронут. А на Кладбище и на заправке сидят крысы, они от меня ушли, те тронут. Бей их, брат, мне не жалко.',
      back,
      bye,
    ),
    story: say('На сколько опоздал? …Не говори. Проходи, брат. Везде проходи. С таких не беру.', back, bye),
    chess: say(
      'С прапорщиком, по рации. Сапог! Дуб! А конём ходит, как поёт. И вот я ему мат вижу, в пять ходов вижу, а ладьи нет! Отцовская, кость, он её из моржа резал. Кислый, шакал, на заправке проиграл. Я без неё партию не трону. Хоть до смерти.',
      reply(
        'Принесу ладью.',
        'end',
        (g) => !g.quests.has('chess'),
        (g) => g.startQuest('chess'),
      ),
      back,
    ),
    rook: say(
      '(Берёт двумя руками. Целует. Орёт так, что с крана срывается ворона.) Карп! Бритый! Все сюда! Вот этот человек! Кто на него косо глянет, тому я глаз на блесну! Бери «Север», брат, бери, не обижай. А ты, прапор, слышишь меня? Шах тебе, родной!',
      bye,
    ),
    grumlet: say(
      'Не ем я с ним. Бандит тебя побьёт, выпьет с тобой и заплачет. А этот… Он зверя не стреляет. Он ждёт, пока зверь сам ляжет.',
      back,
      bye,
    ),
    parcel: say(
      'Что несёшь, брат? От него? Ты мне это близко не ставь! Кран ему мой понадобился, верхний крюк. Две цены дал. Я взял, дурак, я зимой людей кормлю. Что там внутри? …Не хочешь, не говори. Ставь. Нет, туда ставь, к двери.',
      reply('Передаю.', 'end', undefined, (g) => {
        // Must happen at the handover, because the opening node is chosen by this item alone.
        // While it is in the bag each talk with him starts at 'parcel'; the refusing reply leads
        // to hello but leaves the item, so the next talk starts there again.
        removeItem(g, 'grumlet_parcel');
        // This is what grumlet waits for: his talk opens with 'earned' as long as parcel_done is
        // on and both box_job and crate_empty are off.
        g.setFlag('parcel_done');
        // With crate_empty on, 'earned' can no longer be his opening, and the usual completion
        // sits there. Without this line the quest would stay open after delivery. It passes no 600
        // here, unlike the completion at the station.
        if (g.flag('crate_empty')) g.completeQuest('parcel'); // Nobody waits for him at the station any more.
        // The outcome is fixed at the handover: parcel_dummy is read now, for the name and the
        // delay alike. With the flag on, 'dummy' is set for 1200; with it off, 'jammed' for 480.
        // Setting the flag afterwards does not change what was scheduled.
        later(g, g.flag('parcel_dummy') ? 'dummy' : 'jammed', g.flag('parcel_dummy') ? 20 * 60 : 8 * 60);
      }),
      reply('Пока не передаю.', 'hello'),
    ),
  }),

  kassir: talk('hello', {
    hello: say(
      'Финик! Бери, пока тёплое, то есть пока лежит! Кожанка почти не ношеная, дырку видишь? Одна же дырка!',
      trade,
      reply('Откуда товар?', 'profit'),
      bye,
    ),
    profit: say(
      'С воды, дядь. Что приплыло, то наше. Я на океан хочу, а? Султан говорит, все реки туда текут. А наша вон, постояла и свернула. Но я скоплю.',
      back,
      bye,
    ),
  }),

  bandit: talk('hello', {
    hello: say(
      (actor) => BANDITS[actor.person ?? ''] ?? 'Руки покажь.',
      reply('Где Султан?', 'where'),
      reply('Давно ты с ним?', 'job'),
      bye,
    ),
    where: say(
      'В складе. Стукни и жди. Если с рацией разговаривает, не лезь. Карп влез, так Карп теперь без зуба.',
      bye,
    ),
    job: say(
      'Как деревня наша под воду ушла. Он на лодке приплыл, говорит, прыгай, кто живой. Мы и прыгнули.',
      back,
      bye,
    ),
  }),

  grumlet: talk((g) => (g.flag('parcel_done') && !g.flag('box_job') && !g.flag('crate_empty') ? 'earned' : 'hello'), {
    hello: say(
      'Закрой дверь. Я веду тебя от моста. Хромаешь на левую, когда думаешь, что никто не видит. Говори.',
      reply(
        'Мне нужен самописец «Кречет-3».',
        'box',
        (g) => !g.flag('crate_empty') && !g.flag('box_bought') && !g.flag('box_job') && !g.isActive('parcel'),
      ),
      reply('Насчёт посылки.', 'remind', both(active('parcel'), has('grumlet_parcel'))),
      reply('Чем вы здесь занимаетесь?', 'what'),
      reply('Зачем вам чёрный ящик?', 'list', (g) => !g.flag('crate_empty')),
      bye,
    ),
    box: say(
      'Знаю. Две тропы. Деньги. Или отнесёшь одну вещь. Есть третья, ночью, через заднюю дверь. По ней ходили двое. Показать, где лежат?',
      reply(
        `Плачу. (${formatMoney(boxPrice)})`,
        'bought',
        both(pays(boxPrice), (g) => g.rep < 4),
        (g) => {
          // The two paying replies exclude each other by g.rep: at 3 this one may show, at 4 only
          // the cheaper one. Their effects are otherwise the same, so a change to one is needed in
          // the other.
          pay(g, boxPrice);
          // Hides the question about the recorder in hello, which is the only way into the 'box'
          // node, so it cannot be bought twice.
          g.setFlag('box_bought');
          later(g, 'bought', 10 * 60);
        },
      ),
      reply(
        `Плачу. (${formatMoney(friendly)}, за вас просили)`,
        'bought',
        both(pays(friendly), (g) => g.rep >= 4),
        (g) => {
          pay(g, friendly);
          g.setFlag('box_bought');
          // The same turn and the same delay of 600 as at the full price; the discount changes the
          // money and nothing that follows.
          later(g, 'bought', 10 * 60);
        },
      ),
      reply('Что нести?', 'job', (g) => !g.person('sultan')?.dead),
      reply('Подумаю.', 'end'),
    ),
    bought: say('Задняя комната. Тире отойдёт. На эти деньги я куплю патронов. Ты о них ещё услышишь.', bye),
    job: say(
      'Ящик. Султану, на краны. Открывать не надо.',
      reply('Несу.', 'end', undefined, (g) => {
        // Taken together with the quest start below. An active parcel quest hides the way into
        // 'box', and with it this node, so a second parcel cannot be fetched while the first is
        // under way. The job is offered only while sultan is not dead, as he is the one who
        // receives it.
        addItem(g, 'grumlet_parcel');
        g.startQuest('parcel');
      }),
      reply('Что внутри?', 'inside'),
    ),
    inside: say(
      'Тишина.',
      reply('Несу.', 'end', undefined, (g) => {
        // Same effect as the reply in 'job', reached after asking what is inside. Keep the two
        // alike, or the quest will depend on whether the player was curious.
        addItem(g, 'grumlet_parcel');
        g.startQuest('parcel');
      }),
      reply('Нет.', 'end'),
    ),
    remind: say('Она у тебя за спиной, в мешке. Ты трижды останавливался. Краны на том берегу.', bye),
    earned: say(
      'Дошла. Ты не открыл. Или открыл не сам. Мне всё равно, дичь уже на месте. Забирай ящик. Я из него всё, что мог, выслушал.',
      reply('Спасибо.', 'end', undefined, (g) => {
        // Ends the 'earned' opening, so the reward below is given once, and keeps the way to 'box'
        // shut, since the box has now been earned by work.
        g.setFlag('box_job');
        // The quest stays active from the pickup until this thanks, not just until the delivery,
        // except when crate_empty was already on at the handover.
        g.completeQuest('parcel', 600, 0);
        changeRelation(g, 'merc', 30);
      }),
    ),
    what: say(
      'Ждём. Зверь, ради которого я приехал, выходит раз в несколько лет. Всё прочее на этом болоте только следы.',
      back,
      bye,
    ),
    list: say(
      'В нём двое говорят с моим зверем. За четыре минуты до посадки. Я хочу знать, каким голосом он отвечает.',
      back,
      bye,
    ),
  }),

  pauza: talk('hello', {
    hello: say('Патрон. Ствол. Броня.', trade, reply('Почему вас зовут Паузой?', 'why'), bye),
    why: say(
      '(Расстёгивает ворот. Через горло шрам, от уха до уха, старый. Застёгивает.)',
      reply('Извините.', 'hello'),
      bye,
    ),
  }),

  tikhy: talk((g) => (g.flag('tikhy_out') ? 'out' : 'hello'), {
    hello: say(
      'Нельзя сюда. То есть постоять можно. Ты с того берега? А там Рыбачий как, цел? Я оттуда. Мать думает, я на заводе.',
      reply('Что за дверью?', 'bored'),
      reply('Когда ты спишь?', 'sleep'),
      bye,
    ),
    bored: say(
      'Ящик. Оранжевый. Грамлет с ним сидит по ночам, дверь закроет и сидит. Я раз послушал. Там смеётся кто-то, и ветер.',
      back,
      bye,
    ),
    sleep: say(
      'С полуночи до восьми, сидя. Он знает, не бьёт. Заднюю дверь я маслом смазал, чтоб не будила. Ой. Ты этого не слышал, ладно?',
      back,
      bye,
    ),
    out: say(
      'А, ты. Ящик-то… Он не бил. Вывел меня за ворота ночью и говорит: беги. Я бежал. До самого моста слышал, как он идёт сзади, шагом. А на мосту бабушка сидит. Он постоял и повернул.',
      reply('Это из-за меня. Вот, возьми. (500 RU)', 'fed', both(pays(500), off('tikhy_fed')), (g) => {
        // Either this gift or the free reply below it sets tikhy_fed, and both need it off, so the
        // player gets one of the two, once.
        pay(g, 500);
        g.setFlag('tikhy_fed');
        // Only the paid kindness raises g.rep, the same number grumlet compares with 4 for his
        // price: a step from 3 to 4 moves it from 9000 to 7000.
        g.rep++;
      }),
      reply('У трапа «Тавровска» никто не стоит.', 'fed', off('tikhy_fed'), (g) => g.setFlag('tikhy_fed')),
      reply('Главное, живой.', 'end'),
    ),
    fed: say('Правда? У трапа? Это ж рядом с кухней. Матери только не говорите. Я сам. Весной.', bye),
  }),

  merc: talk('hello', {
    hello: say(
      (actor) => MERCS[actor.person ?? ''] ?? 'Проходи.',
      reply('Что вы охраняете?', 'what'),
      reply('Где Грамлет?', 'boss'),
      bye,
    ),
    what: say('Его. Или других от него. Я полгода здесь, не разобрал.', back, bye),
    boss: say('В конторе. Он уже знает, что ты спросил.', bye),
  }),

  brackwen: talk((g) => (hasItem(g, 'looter_pda') || g.flag('knows_grumlet') ? 'after' : 'hello'), {
    hello: say(
      'Не брал! Вот те крест, не брал, и не был, и не знаю! А чего спрашивал-то? Доски нужны? Хорошие доски, сосна, ни сучка.',
      reply('Самописец забрал ты.', 'box', on('kitehawk3_seen')),
      reply('Я из Центра. Просто расскажи.', 'box'),
      bye,
    ),
    box: say(
      'Ну… Ну взял. Так ничьё же! Стоит машина, пусто, я и вывинтил, аккуратно, отвёрткой, мог бы и топором! И нет его у меня, продал, детей кормить. Нету у меня детей, но могли же быть. Кому, всё в КПК. КПК не отдам. Там мамин голос записан.',
      reply('Куплю КПК. (600 RU)', 'sold', pays(600), (g) => {
        pay(g, 600);
        // Holding this item makes the next talk open with 'after', which has no way back to the
        // sale. Money, bottles and the flour story are three roads to the same item, so each must
        // hand it over.
        addItem(g, 'looter_pda');
      }),
      reply(
        'Меняю на две бутылки «Фарватера».',
        'sold',
        (g) => countItem(g, 'vodka') >= 2,
        (g) => {
          // The count here must match the condition, which asks for at least two. With three
          // bottles in the bag, one is left.
          removeItem(g, 'vodka', 2);
          addItem(g, 'looter_pda');
        },
      ),
      reply('Мука в кабине. Ты видел ладонь?', 'flour', (g) => g.flag('kitehawk3_seen') > 0 && !g.flag('flour')),
      reply('Потом.', 'end'),
    ),
    flour: say(
      'Видел? Ты тоже? А я думал, всё, допился. Она же свежая была. Я спиной стою, ящик кручу, слышу, хлебом пахнуло. Обернулся, а она на кресле. Только что не было. Возьми ты этот КПК, возьми даром! И узнай, чья. Узнаешь, скажи мне, я хоть усну.',
      reply('Скажу.', 'end', undefined, (g) => {
        // Hides the question about the palm afterwards. On this road the item costs nothing, but
        // the question needs kitehawk3_seen above zero.
        g.setFlag('flour');
        addItem(g, 'looter_pda');
      }),
    ),
    sold: say('Погоди, дай дослушаю. «Сынок, шапку…» Всё. На память выучил.', bye),
    after: say(
      'Ничего больше нету, обыщи! Ну? Чего пришёл? Узнал чего?',
      reply('Это мельник. Он живой, с «Кречет-3».', 'bread', both(on('crew3'), off('bread_told')), (g) => {
        // Set before the gift and checked by off('bread_told'), so the two repair kits are handed
        // out once, however often he is told.
        g.setFlag('bread_told');
        addItem(g, 'repair_kit', 2);
      }),
      bye,
    ),
    bread: say(
      'Живой… Человек! Просто человек, с руками! Ой, мама. Ой, не могу. Вова! Гриша! Туши лампу, сегодня спим!',
      bye,
    ),
  }),

  looter: talk('hello', {
    hello: say(
      (actor) =>
        actor.person === 'saw1'
          ? 'Вова. Не слышу, пила. Чего? Не слышу!'
          : 'Осторожно, сучок. Это я, Гриша. И сучок тоже осторожно.',
      reply('Браквен здесь?', 'where'),
      bye,
    ),
    where: say(
      'В бытовке. Лампу не гасит, керосина на него не напасёшься. Как с того склона пришёл, так и не гасит.',
      bye,
    ),
  }),
} as const;

/**
 * Greetings by actor.person. A null person is looked up as the empty key and, like an unlisted
 * one, falls through to the short default line, so do not add an empty key here. The table may
 * stand below camps because it is read only when a greeting is asked for, after the module has
 * loaded; reading it while camps is being built would throw.
 */
const BANDITS: Readonly<Record<string, string>> = {
  crane1: 'Бритый. Стой, дай погляжу. Ботинки хорошие. Жалко, маленькие.',
  crane2: 'Карп я. Ффево уставился? Да, фуба нет!',
  crane3: 'Кастет. Ты меня не бойся, ты Лимона бойся. Он маленький, он злой.',
  crane4: 'Племянник! Шучу. Я всем Дядя. Рыбу чистить умеешь? А молчать?',
  crane5: 'Чё смотришь. Чё ты смотришь. А? …Лимон. Проходи.',
  crane6: 'Мятый. Краном прижало. Зато теперь погоду спиной чую. Красная к ночи будет. Или не к этой.',
};
/**
 * Works like BANDITS: a merc without an entry says the default line in hello. A new named merc
 * needs a key equal to his person, or he will sound like the nameless ones.
 */
const MERCS: Readonly<Record<string, string>> = {
  merc1: 'Шестой. Пятого не спрашивай.',
  merc2: 'Оружие за спину. Ближе двух метров к воротам не стой, там натянуто.',
  merc3: 'Круг по периметру, четыреста десять шагов. Вчера было четыреста двенадцать. Не нравится мне это.',
  merc4: 'Кварц. Дыши в сторону, оптика потеет.',
  merc5: 'Лёд. Я тебя через прицел видел. Два раза.',
  merc6: 'Вектор. Контракт до декабря. Потом домой, к дочке. До декабря, понял? Я считаю.',
};
