/*
 * Holds the conversations from the landing to the bridge, with the boat crossing and the old
 * woman's hearing as helpers. Som and the keeper pass talk a third argument describing an errand:
 * what is asked for, the item to bring and the thanks. Finishing the errand with id 'ferry' opens
 * the crossings, where a reply takes the fare and row then moves the player. Granny is a function
 * and not a finished talk, because heardBy must look at the anomalies as they are when she is
 * spoken to. The ensign competes with sultan for the same rook.
 */
import type { Actor } from '../../records.ts';
import { changeRelation } from '../../rules/actors.ts';
import { ANOMALIES } from '../../rules/anomalies.ts';
import { addItem, removeItem } from '../../rules/bag.ts';
import type { Game } from '../../rules/game.ts';
import { finish } from '../turns.ts';
import { active, back, begins, both, bye, done, has, off, on, pay, pays, reply, say, talk } from './speak.ts';

/** Over the water, which takes a while, and one arrives with dry feet. */
const row = (game: Game, place: string): void => {
  // The exclamation mark only quiets the type checker. A place missing from the world would throw
  // on the next line, and by then the caller has already taken the fare, so the names passed in
  // must match world.places.
  const anchor = game.world.places[place]!;
  // Landing places may lie where one cannot stand, so the nearest walkable point is preferred,
  // asked for with a limit of 30. If none is found the anchor itself is used, so the crossing
  // still ends somewhere.
  const [x, y] = game.world.nearestWalkable(anchor.x, anchor.y, 30) ?? [anchor.x, anchor.y];
  // Position and speed are set together on the same player object. The speeds go to zero so that a
  // step or fall begun on one bank does not carry on at the other. The height is taken from the
  // ground at the new point, probed from half a unit above the terrain, and not from where the
  // player stood before.
  Object.assign(game.player, {
    x,
    y,
    z: game.world.groundAt(x, y, game.world.heightAt(x, y) + 0.5).h,
    vx: 0,
    vy: 0,
    vz: 0,
  });
  // The trip itself is not played out: the clock is simply moved on by 25. It is the same for all
  // three landings, though the fares are 50, 30 and 80.
  game.time += 25;
  game.sound2d('oars');
  game.msg('Туман. Стук вёсел. Потом киль тихо вошёл в песок.');
};

/**
 * Shared by the three paid crossings, which each add their own fare to it. They appear only after
 * the handle has been brought, and all vanish together while an emission is in any phase but
 * 'none'.
 */
const canRow = both(done('ferry'), (game) => game.emission.phase === 'none');

/**
 * The order is part of the calculation in heardBy: index 0 is east and each step turns 45 degrees
 * towards north, then west, then south. Reordering the names would send the player the wrong way.
 */
const sides = [
  'на востоке',
  'на северо-востоке',
  'на севере',
  'на северо-западе',
  'на западе',
  'на юго-западе',
  'на юге',
  'на юго-востоке',
];

/** What she hears from her stool, the nearest first, and where. */
function heardBy(game: Game): string {
  // Distances and directions are measured from her place, not from the player, so her answer is
  // the same wherever he stands while talking.
  const ear = game.world.places.granny!;
  // The angle becomes one of eight sides. Straight south gives atan2 of minus half pi, so -0.5
  // times 4 is -2, plus 8 is 6, the south entry. Adding 8 before the remainder matters, because in
  // JavaScript -2 % 8 stays -2 and would miss the table. Due west gives 4 + 8 = 12, which wraps to
  // 4. An anomaly at exactly 150 is not heard. The sort works on the new array from map and
  // filter, so game.anomalies keeps its order.
  const heard = game.anomalies
    .map(({ type, x, y }) => ({
      type,
      far: Math.hypot(x - ear.x, y - ear.y),
      side: Math.round((Math.atan2(y - ear.y, x - ear.x) / Math.PI) * 4 + 8) % 8,
    }))
    .filter(({ far }) => far < 150)
    .sort((one, other) => one.far - other.far);
  // Keeps the first of each type, which is the nearest because the list is already sorted, and
  // only then cuts to three. With A at 20, A at 30, B at 40, C at 60 and D at 90 she names A, B
  // and C. Cutting first would leave just A and B.
  const told = heard.filter(({ type }, at) => heard.findIndex((one) => one.type === type) === at).slice(0, 3);
  // Nothing within reach gets its own line; the sentence below would otherwise begin with a bare
  // full stop.
  if (!told.length) return 'Тихо кругом. Совсем тихо. Ты сядь пока, не ходи никуда.';
  // The type serves as the key into ANOMALIES, so what she says is the name given there, followed
  // by the side, with commas between the entries.
  return `${told.map(({ type, side }) => `${ANOMALIES[type].name} ${sides[side]}`).join(', ')}. Дышат. Ты боком пройди, они боком не чуют.`;
}

/** From the landing to the bridge, and those who sit between. */
export const shore = {
  som: talk(
    (g) => (g.isActive('home') ? 'leave' : 'hello'),
    {
      hello: say(
        'Сом я. Лодка вон. Вода падает.',
        reply('Куда мне теперь?', 'way', active('landing')),
        reply('Почему нельзя махать?', 'wave'),
        reply('Что тут было, в восемьдесят шестом?', 'place'),
        reply('На Кладбище кораблей. (50 RU)', 'end', both(canRow, pays(50)), (g) => (pay(g, 50), row(g, 'graveyard'))),
        reply('К «Тавровску». (30 RU)', 'end', both(canRow, pays(30)), (g) => (pay(g, 30), row(g, 'tavrovsk'))),
        reply('На плоты к Ною. (80 RU)', 'end', both(canRow, pays(80)), (g) => (pay(g, 80), row(g, 'raft'))),
        bye,
      ),
      way: say(
        'Тропой. Вода по правую руку. Красный огонь на мачте, то «Тавровск». Воздух задрожит, стой. Болт кинь. Потом ногу.',
        bye,
      ),
      wave: say('(Долго смотрит на тот берег.) Брат махнул.', back, bye),
      place: say('Ночь. Ушла вода. Рыба лежала, светилась вся. До утра собирали. Есть не стали.', back, bye),
      leave: say(
        'Всё? Туман к полуночи. Можно сейчас.',
        reply('Поплыли домой.', 'end', undefined, (g) => finish(g, 'sailed')),
        reply('Подожди меня.', 'end'),
        reply('Я о другом.', 'hello'),
      ),
    },
    {
      id: 'ferry',
      ask: 'Перевезёшь через реку?',
      // Holds the errand back until the landing quest is done. The keeper's errand for the lamp
      // has no such condition.
      when: (g) => g.isDone('landing'),
      offer:
        'Руль без рукояти. На вёслах снесёт под мост, а под мост нельзя. Солдаты взяли, на Северном посту. Дверь ею держат. По ночам.',
      yes: 'Принесу.',
      item: 'ferry_handle',
      give: 'Рукоять от твоего руля.',
      thanks:
        'Она. Вот щербина. Зубы мои. Семьдесят восьмой год, волна. Садись, когда надо. Кладбище, «Тавровск», плоты.',
      gifts: [['oilskin', 1]],
    },
  ),

  keeper: talk(
    'hello',
    {
      hello: say(
        'Кто? Стой на свету, я на свету людей разбираю. Ефим я, смотритель. Проходи, не отсвечивай в окне. Темно у меня, а они на тёмное идут.',
        reply('Кто идёт на тёмное?', 'who'),
        reply('Капитан забыл у вас очки.', 'glasses', active('glasses')),
        reply('Зачем маяк, если реки нет?', 'why'),
        bye,
      ),
      who: say(
        'А те, кто в ту ночь на воде был. Буксир «Лена», баркас, две лодки свадебные. Им же никто не сказал, что реки нету. Они гребут. Я их слышу.',
        back,
        bye,
      ),
      glasses: say(
        'В ящике, в тряпице. Он их снял и говорит: Ефим, что-то я берега не узнаю. Это вечером было, ещё до всего. Так и ушёл без них.',
        back,
        bye,
      ),
      why: say('Батя мой светил, я свечу. Сто сорок лет тут огонь. Один раз погас, и гляди, что сделалось.', back, bye),
    },
    {
      id: 'lamp',
      ask: 'Отчего маяк не горит?',
      offer:
        'Лампа сдохла. Двенадцатый день без огня, я и не сплю. Такая же стоит на буксире, за рекой, на Кладбище кораблей. Там шпана осела, с ружьями. Сними её, майор. Христом-богом. Слышишь, как вёсла? Они же на берег не выйдут.',
      yes: 'Сниму.',
      item: 'buoy_lamp',
      give: 'Лампа с буксира.',
      thanks:
        'Погоди. Погоди, руки… Есть. Раз. Два, три, четыре. Раз. (За окном, далеко, плеснуло весло, и ещё одно.) Идут. Родненькие, идут. Бери ружьё, бери, мне теперь ни к чему.',
      money: 600,
      gifts: [
        ['pump', 1],
        ['ammo_12x70', 24],
      ],
    },
  ),

  docker: talk('hello', {
    hello: say(
      'Здорово ночевали. Пахомыч. Садись к огню, только не туда, там Николай сидел. Чего смотришь? Контейнеры как контейнеры.',
      reply('Откуда собаки?', 'dogs', on('case_spawned')),
      reply('Что в контейнерах?', 'what'),
      reply('Кто такой Николай?', 'calm'),
      reply('Какая тут рыба?', 'fish'),
      bye,
    ),
    dogs: say(
      'С холма сошли. Слепые они, нюхом живут, а в той сумке колбаса, вот и кружат. Спиной к железу встань, тогда сзади не зайдут. Одна всегда заходит сзади.',
      back,
      bye,
    ),
    what: say(
      'В крайнем сапоги. В среднем тракторные части, в солидоле, хоть сейчас ставь. А третий мы не вскрывали. Его когда с баржи снимали, в нём кто-то кашлял.',
      back,
      bye,
    ),
    calm: say(
      'Напарник. Пошёл в сентябре на воду глянуть. Крикнул мне: Пахомыч, иди сюда, тут ты стоишь. Я не пошёл. Вот и весь Николай.',
      back,
      bye,
    ),
    fish: say(
      'Щука. Я в августе взял, так она в лодку не легла, рядом плыла. Голова у причала, а хвост ещё у Ефима под маяком. Не веришь? Ну и правильно, не надо верить, ешь давай.',
      back,
      bye,
    ),
  }),

  // The third detector of the fen: she hears farther than the other two.
  granny: (game: Game, actor: Actor) =>
    talk('hello', {
      hello: say(
        'Не ходи туда.',
        reply('Куда?', 'where'),
        reply('А туда?', 'there'),
        reply('Что слышно вокруг, бабушка?', 'hears'),
        reply('Хорошо, не пойду.', 'good'),
        bye,
      ),
      where: say(
        'За мост по темну. В смородину за дачами. К машине, где свет горит. И к Любке Савиной не ходи, она замужем.',
        reply('Кто-нибудь ходил?', 'names'),
        reply('А если очень надо?', 'must'),
      ),
      names: say(
        'Витька Лотов пошёл. Сёстры Зимины пошли, обе. Лётчики трое. Николай с причала. Ещё были, пальцев у меня не хватает. Я им каждому сказала.',
        reply('А если очень надо?', 'must'),
        bye,
      ),
      hears: say(heardBy(game), reply('А что хуже всего?', 'worst'), bye),
      worst: say('Когда лягушки смолкли, а ты не шёл и не бежал. Стой тогда. И слушай, кто дышит.', bye),
      there: say('И туда.', reply('А куда можно?', 'can'), bye),
      can: say('Домой, милый. Дом-то есть у тебя?', reply('Был.', 'must'), bye),
      must: say(
        'Поешь тогда сперва. На вот, огурцы. Голодного оно сразу видит.',
        reply('Спасибо.', 'end', undefined, (g) => {
          // The flag holds the day of the last meal, not a mere yes. Fed on day 3, he is refused
          // while 3 >= 3 holds; on day 4 the test fails and he is fed again. The early return
          // skips both the new date and the food.
          if (g.flag('granny_fed') >= g.day()) return g.msg('Бабушка покачала головой: сегодня уже брал.');
          // The day has to be passed along: without it the flag could not tell today's meal from
          // an earlier one.
          g.setFlag('granny_fed', g.day());
          addItem(g, 'pickles');
        }),
      ),
      good: say('Все так говорят. И глаза у всех такие же.', bye),
    })(game, actor),

  ensign: talk('hello', {
    hello: say(
      'Стоять! Руки! …А, речной. Опусти, опусти. Колода, прапорщик. Мост держу с юга. Закурить есть? Нету. Ни у кого нету, третью осень.',
      reply('Кто на том берегу?', 'other'),
      reply('С кем вы играете в шахматы?', 'chess'),
      reply('Отдаю вам белую ладью.', 'rook', both(has('rook'), off('peace')), (g) => {
        // His opponent would have been glad of it.
        removeItem(g, 'rook');
        // A used weapon, at condition 0.9, comes with 60 rounds. Sultan gives a different item for
        // the same rook, and since it leaves the bag on either side, the player gets one reward or
        // the other.
        addItem(g, 'kamysh', 1, { cond: 0.9 });
        addItem(g, 'ammo_5.45', 60);
        // Closes the quest that both players of the game can start. Each offers it only while
        // quests has no 'chess', so having heard of it from one, the player is not asked again by
        // the other.
        g.completeQuest('chess', 300, 0);
        // Only the military gains here. The peace flag is not set, so on the cranes the toll and
        // the greeting stay as they were, while the rook reply there is gone with the rook.
        changeRelation(g, 'military', 40);
      }),
      bye,
    ),
    other: say(
      'Северов. Сержант мой. В ту ночь я его с двумя бойцами на тот край поставил, до утра. Утра, считай, и не было. По мосту теперь ходить можно, а он не идёт. Приказа, говорит, не было. А я, дурак, гордый, не отдаю.',
      back,
      bye,
    ),
    chess: say(
      'С Султаном, по рации. Бандит, мать его, клейма негде ставить. А играет! Он меня вторую неделю за горло держит, слоном. И встала партия: ладью у него увели, костяную, белую. Без неё, говорит, ходить не буду, отцовская.',
      reply('Найду ладью.', 'end', (g) => !g.quests.has('chess'), begins('chess')),
      back,
    ),
    rook: say(
      'Ха! Всё, Султанчик, сдавайся! …А кому я теперь ночью ходы-то говорить буду. Забери автомат, майор, и иди отсюда. Иди, сказал.',
      bye,
    ),
  }),

  sergeant: talk('hello', {
    hello: say(
      'Сержант Северов. Пост цел, людей двое. С юга? Как он там? Не пьёт?',
      reply('Почему вы не перейдёте мост?', 'mug'),
      reply('Что дальше на север?', 'north'),
      reply('Мне нужна рукоять от перевоза.', 'handle', active('ferry')),
      bye,
    ),
    mug: say(
      'Сказано было: до утра и без команды ни шагу. Он меня этим с того света вытащил, в восемьдесят втором, в горах. Я не шагнул, а взвод шагнул. Вот и стою.',
      back,
      bye,
    ),
    north: say(
      'Запад, станция. Наёмники, двенадцать стволов. Прямо, на холме, мачта. Восток, дачи. Туда днём. В сумерки уже поздно.',
      back,
      bye,
    ),
    handle: say(
      'В тумбочке. Дверь ею закладывали: ночами кто-то ручку пробует. Тихонько так. Бери. Стволом подопрём.',
      back,
      bye,
    ),
  }),

  soldier: talk('hello', {
    hello: say(
      'Стой, стрелять… А, дядя, ты чего так тихо ходишь. Я чуть не того.',
      reply('Страшно тут?', 'own'),
      reply('Сколько тебе осталось служить?', 'term'),
      bye,
    ),
    own: say(
      'Не. Ну, под мостом только. Там ночью как будто бельё полощут. Прапор говорит, ондатра. Я такую ондатру видеть не хочу.',
      back,
      bye,
    ),
    term: say(
      'Мне мать пишет: сынок, тридцать два тебе, женись уже. А мне девятнадцать. Я в зеркало глядел, девятнадцать.',
      back,
      bye,
    ),
  }),
} as const;
