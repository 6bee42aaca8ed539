import type { Actor } from '../../records.ts';
import { ANOMALIES } from '../../rules/anomalies.ts';
import type { Game } from '../../rules/game.ts';
import { finish } from '../turns.ts';
import { active, back, begins, both, bye, done, has, off, on, pay, pays, reply, say, talk } from './speak.ts';

/** Over the water, which takes a while, and one arrives with dry feet. */
const row = (game: Game, place: string): void => {
  const anchor = game.world.places[place]!;
  const [x, y] = game.world.nearestWalkable(anchor.x, anchor.y, 30) ?? [anchor.x, anchor.y];
  Object.assign(game.player, {
    x,
    y,
    z: game.world.groundAt(x, y, game.world.heightAt(x, y) + 0.5).h,
    vx: 0,
    vy: 0,
    vz: 0,
  });
  game.time += 25;
  game.sound2d('oars');
  game.msg('Сом грёб и молчал. Берег подошёл сам.');
};

const canRow = both(done('ferry'), (game) => game.emission.phase === 'none');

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
  const ear = game.world.places.granny!;
  const heard = game.anomalies
    .map(({ type, x, y }) => ({
      type,
      far: Math.hypot(x - ear.x, y - ear.y),
      side: Math.round((Math.atan2(y - ear.y, x - ear.x) / Math.PI) * 4 + 8) % 8,
    }))
    .filter(({ far }) => far < 150)
    .sort((one, other) => one.far - other.far);
  const told = heard.filter(({ type }, at) => heard.findIndex((one) => one.type === type) === at).slice(0, 3);
  if (!told.length) return 'Ничего не слышно. Значит, и сюда не ходи.';
  return `${told.map(({ type, side }) => `${ANOMALIES[type].name} ${sides[side]}`).join(', ')}. А за сараем крапива, туда тоже не ходи.`;
}

/** From the landing to the bridge, and those who sit between. */
export const shore = {
  som: talk(
    (g) => (g.isActive('home') ? 'leave' : 'hello'),
    {
      hello: say(
        'Сом. Привёз, увезу. Между этим ты сам.',
        reply('Куда мне идти?', 'way', active('landing')),
        reply('Что это за место?', 'place'),
        reply('На Кладбище кораблей. (50 RU)', 'end', both(canRow, pays(50)), (g) => (pay(g, 50), row(g, 'graveyard'))),
        reply('К «Тавровску». (30 RU)', 'end', both(canRow, pays(30)), (g) => (pay(g, 30), row(g, 'tavrovsk'))),
        reply('На плоты к Ною. (80 RU)', 'end', both(canRow, pays(80)), (g) => (pay(g, 80), row(g, 'raft'))),
        bye,
      ),
      way: say('По тропе на запад, вода справа. Увидишь красный огонь на мачте, это «Тавровск». Воздух дрожит, кинь болт. Болтов у тебя полный карман, я проверил, пока ты спал.', bye), // biome-ignore format: a text
      place: say('Пристань. Река ушла, пристань не сказали.', back, bye),
      leave: say(
        'Закончил? По лицу вижу, что закончил. Лодка здесь. Можем сейчас, можем постоять.',
        reply('Поплыли домой.', 'end', undefined, (g) => finish(g, 'sailed')),
        reply('Постоим.', 'end'),
      ),
    },
    {
      id: 'ferry',
      ask: 'Перевезёшь через реку?',
      when: (g) => g.isDone('landing'),
      offer:
        'Без рукояти нет. На вёслах только прямо, а река кривая. Рукоять солдаты забрали на Северный пост, дверь подпирать. Принесёшь, буду возить. Хоть среди ночи.',
      yes: 'Отберу у двери.',
      item: 'ferry_handle',
      give: 'Рукоять. Дверь не против.',
      thanks: 'Она. Вот тут я в семьдесят восьмом зубом приложился. Садись когда хочешь: Кладбище, «Тавровск», плоты.',
      gifts: [['oilskin', 1]],
    },
  ),

  keeper: talk(
    'hello',
    {
      hello: say(
        'Ефим, маячник. Маяк не горит, а я горю. Проходите, лестница не скрипит, это я.',
        reply('Капитан забыл у вас очки.', 'glasses', active('glasses')),
        reply('Зачем маяк без реки?', 'why'),
        bye,
      ),
      glasses: say(
        'В ящике, где всё лежит с тех пор. Он их снял, чтобы лучше запомнить. Возьмите. И не торопитесь отдавать.',
        back,
        bye,
      ),
      why: say('А зачем звёзды, когда никто не едет? Стоят же.', back, bye),
    },
    {
      id: 'lamp',
      ask: 'Что с лампой?',
      offer:
        'Перегорела в прошлый вторник, аккурат на слове «сейчас». Такая же стоит на буксире, на Кладбище кораблей, за рекой. Там теперь живут нехорошие, но свет-то не их.',
      yes: 'Сниму.',
      item: 'buoy_lamp',
      give: 'Лампа. Мигает.',
      thanks: 'Раз... два, три, четыре. Раз. Слышите? И лягушки подстроились. Возьмите ружьё, мне теперь не темно.',
      money: 600,
      gifts: [
        ['pump', 1],
        ['ammo_12x70', 24],
      ],
    },
  ),

  docker: talk('hello', {
    hello: say(
      'Пахомыч, докер. Разгружаю. Пришло в восемьдесят шестом, с тех пор не спешу.',
      reply('Собаки откуда?', 'dogs', on('case_spawned')),
      reply('Что в контейнерах?', 'what'),
      reply('Спокойно тут?', 'calm'),
      bye,
    ),
    dogs: say('За кофром пришли. Там бутерброд. Я им говорю: он старше вас. Не слушают.', back, bye),
    what: say('В первом ботинки, все правые. Во втором письмо с извинениями. В третьем темно.', back, bye),
    calm: say('Днём да. Ночью тоже да, но уже без меня.', back, bye),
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
        'За мост ночью. В щитовую мокрым. К тому, который четвёртый. И к Любке Савиной, она замужем.',
        reply('Спасибо, бабушка.', 'good'),
        reply('А если очень надо?', 'must'),
      ),
      hears: say(heardBy(game), reply('А что хуже всего?', 'worst'), bye),
      worst: say('Тишина. Но она сегодня далеко.', bye),
      there: say('И туда.', reply('А куда можно?', 'can'), bye),
      can: say('Домой.', bye),
      must: say(
        'Тогда поешь сперва. На, тут огурцы. И шарф. Шарфа нет? Ну, хоть огурцы.',
        reply('Спасибо.', 'end', undefined, (g) => {
          if (g.flag('granny_fed') >= g.day()) return g.msg('Огурцы сегодня уже были.');
          g.setFlag('granny_fed', g.day());
          g.addItem('pickles');
        }),
      ),
      good: say('Вот и умница. Одиннадцать лет говорю, и хоть бы один послушал сразу.', bye),
    })(game, actor),

  ensign: talk('hello', {
    hello: say(
      'Прапорщик Колода, КПП «Мост». Южная сторона. Проход свободный, но я обязан нахмуриться.',
      reply('Кто на том берегу?', 'other'),
      reply('Вы играете в шахматы?', 'chess'),
      reply('Отдаю вам белую ладью.', 'rook', both(has('rook'), off('peace')), (g) => {
        // His opponent would have been glad of it.
        g.removeItem('rook');
        g.addItem('kamysh', 1, { cond: 0.9 });
        g.addItem('ammo_5.45', 60);
        g.completeQuest('chess', 300, 0);
        g.changeRelation('military', 40);
      }),
      bye,
    ),
    other: say('Сержант Северов. Охраняет мост от меня. Приказ был охранять с двух сторон, от кого, не уточнили. Двенадцать лет переписываемся светом.', back, bye), // biome-ignore format: a text
    chess: say(
      'Чёрными. С Султаном, по рации, каждую ночь. Он враг, конечно. Но где ты ещё найдёшь врага, который знает староиндийскую? Сейчас стоит игра: у него ладья пропала. Настоящая, белая. Без неё не ходит, принципиальный.',
      reply('Найду ладью.', 'end', (g) => !g.quests.has('chess'), begins('chess')),
      back,
    ),
    rook: say(
      'Трофей! Теперь он без ладьи, а я без партнёра. ...Что-то я не подумал. Ладно, бери автомат, раз принёс.',
      bye,
    ),
  }),

  sergeant: talk('hello', {
    hello: say(
      'Сержант Северов, Северный пост. Вы с юга? Передайте Колоде, что кружка у меня. И что я её мою.',
      reply('Почему не отдадите?', 'mug'),
      reply('Что дальше на север?', 'north'),
      reply('Мне нужна рукоять от перевоза.', 'handle', active('ferry')),
      bye,
    ),
    mug: say('Отдам, и о чём тогда говорить?', back, bye),
    north: say(
      'На западе станция, там наёмники. Стучите, прежде чем дышать. Прямо мачта. На востоке дачи. Днём дачи как дачи.',
      back,
      bye,
    ),
    handle: say(
      'Дверь подпираем. Берите в тумбочке, там всё, что никому не нужно. Дверь мы подопрём Мокрым.',
      back,
      bye,
    ),
  }),

  soldier: talk('hello', {
    hello: say(
      'Стой, кто идёт? Это обязательный вопрос. Можно не отвечать.',
      reply('Свои.', 'own'),
      reply('Сколько тебе осталось служить?', 'term'),
      bye,
    ),
    own: say('Все так говорят. И, главное, не врут.', bye),
    term: say('Два года. Уже шестой год два года. Видимо, считают от того берега.', back, bye),
  }),
} as const;
