/*
 * Runs the stage where the show is played, from the quiet before it to the water tank after it.
 * The state of the show is one record in g.visit.fight: setup makes or drops it, begin marks it
 * started, and update reads it to hold people in the traps. Clicks and items mostly hand over to
 * the moves imported from the fight module, while this room decides who may try them and what is
 * said otherwise. Once flags.boiled is set the record is gone, the guru is out of the room, and
 * the tank leads to the finale.
 */
import type { Hotspot, Point, Room, Script } from '../../kit/records.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { fightHint } from '../advice.ts';
import { husk } from '../facts.ts';
import {
  escape,
  fight,
  fighting,
  ignite,
  isBound,
  isLanderDown,
  newFight,
  nextTrap,
  pending,
  sawBox,
  sawCrane,
  stage,
  swap,
  takeSaw,
  takeTalisman,
  trapOf,
  vox,
} from '../fight.ts';
import { finale } from '../finale.ts';
import { PARTS, park } from '../vices.ts';
import { hall, hallSet, hallSprites } from '../view/sanctum.ts';

/** The doors shut, and somebody is a volunteer. */
export function* begin(g: Game): Script {
  // The cast hides a possible null: setup must have left a record here. Both callers in this room
  // ask pending(g) first.
  const record = g.visit.fight as ReturnType<typeof newFight>;
  yield* lines`
    oddrick: Вы вернулись. И он опять целый. Трое в одном кролике, это же коммуналка.
    drovik: Выключайте радугу. Земле пора на работу.
    oddrick: Нельзя. Вся планета смотрит на нас и дышит. Ей хорошо, но уже немного скучно. Мы обещали представление.
    plimb: ФОКУСЫ?!
    oddrick: Нужен ассистент, чистый сердцем. И доброволец, мрачный лицом. Спасибо, что пришли оба.
  `(g);
  g.sfx('hypno');
  g.fx.flash = 0.8;
  // Written before stage(g) is called, so that the stage is set from a show already started and a
  // lander still up.
  Object.assign(record, { started: true, lander: 'up' });
  stage(g);
  yield 0.5;
  yield vox(g, 'Дровик! Я в стекляшке! Тут эхо! Эхо-хо! Оно меня поправляет!');
  yield* lines`
    drovik: Вы позеленели. И шевелитесь. Местами отдельно.
    oddrick: Это мы. Нас девять миллиардов. На сцену выходим вместе, так дешевле. МАЭСТРО, ТУШ!
  `(g);
  g.sfx('fanfare');
  // The same tune the room's own music function names while fighting(g) holds, so the two have to
  // be changed together.
  g.music('show');
  yield 0.6;
  // Comes last, after the patter and the fanfare: this is where the first trap takes over.
  yield* nextTrap(g);
}

/** While one hangs in something, one reaches for things; else one walks to them. */
const from =
  (walk: Point) =>
  (g: Game): Point | undefined =>
    isBound(g) ? undefined : walk;
/**
 * Place and outline come from hall under the same id. The walk point is wrapped so that it is
 * undefined for somebody who hangs, and more is spread last, so a hotspot can still override any
 * of it.
 */
const thing = (id: keyof typeof hall, more: Omit<Hotspot, 'id'>): Hotspot => ({
  id,
  ...hall[id],
  walk: from(hall[id].walk),
  ...more,
});
/**
 * Two refusals taken in turn by the parity of one counter, which is shared by everything wrapped
 * in free. A bound hero's click stops at the refusal: the deed is not called and changes nothing.
 */
const held = ['Руки заняты. Я ими держусь.', 'Отсюда не дотянуться. Отсюда вообще мало до чего.'];
/** What can only be done by somebody who stands on his own feet. */
const free = (deed: (g: Game) => Script | string) => (g: Game) => (isBound(g) ? held[g.count('held') % 2]! : deed(g));

export const sanctumRoom: Room = {
  ...hallSet(() => ({})),
  name: 'Святилище',
  // The order matters: a running show drowns out the rest, then boiled brings the street tune, and
  // sanctum is what remains.
  music: (g) => (fighting(g) ? 'show' : g.flags.boiled ? 'street' : 'sanctum'),
  setup(g) {
    const { flags, visit } = g;
    // Parts that were left standing in this room are parked; those in other rooms are not touched.
    for (const part of PARTS) if (g.actor(`plimb${part}`).room === 'sanctum') park(g, `plimb${part}`);
    Object.assign(visit, { fireT: 0, boilT: 0, drunk: false });
    // No record without a whole plimb, and none after the boiling. Otherwise ??= keeps the one
    // already there, so walking out in mid-show and back does not start it over.
    if (flags.boiled || !flags.plimbWhole) visit.fight = null;
    else visit.fight ??= newFight();
    // Whoever comes back from a saved game hangs in nothing: the show has not begun yet.
    if (!fighting(g) && flags.frozen) {
      // Undoes everything a trap may have done to the hero: place, scale, upside, height and
      // costume. Left as they were, he would enter a quiet room hanging or upside down.
      flags.frozen = false;
      g.place(g.player, 'sanctum', 64, 168, 'e');
      Object.assign(g.hero, { scale: null, upside: false, z: 0, costume: 'drovik' });
    }
    if (flags.boiled) g.place('oddrick', 'nowhere');
    else if (!fighting(g)) {
      // Skipped while the show runs, because this would put him back at 240, 136 in his quiet
      // costume in the middle of a trap.
      g.place('oddrick', 'sanctum', 240, 136, 's');
      Object.assign(g.actor('oddrick'), {
        visible: true,
        v: '',
        scale: 0.8,
        costume: 'oddrick6',
        act: '',
        upside: false,
        talkH: undefined,
      });
    }
    // Last, once the record and the actors are settled, since it is handed nothing but g.
    stage(g);
  },
  *enter(g): Script {
    if (g.flags.boiled) return;
    if (fighting(g)) yield g.say('oddrick', 'Антракт окончен! Ассистент, в кристалл! Публика дышит!');
    else if (pending(g)) {
      // Nested, not joined to the test above: when this has been heard before, pending(g) still
      // ends the chain in silence and does not fall through to the first greeting.
      if (g.first('sanctumAgain'))
        yield* lines`
          oddrick: Тише. Мы репетируем тишину. Подойдите и скажите что-нибудь, мы начнём.
          plimb: Дровик, занавес шевелится! Это представление или сквозняк?
          drovik: Это повестка.
        `(g);
    } else if (g.first('sanctum'))
      yield* lines`
        plimb: Ух ты! Радуга на палке! Ящик! Ракета на верёвке! Тут цирк!
        drovik: Тут сцена. А посередине гуру в стекле, как шпрота в лучшем обществе.
        oddrick: Мир вам. Вы поднялись. Мы рады. Мы всегда рады, это наша работа.
      `(g);
  },
  update(g) {
    // No record, nothing to hold: everything below may count on a trap.
    const now = fight(g);
    if (!now) return;
    const trap = trapOf(now);
    const { hero, time } = g;
    const oddrick = g.actor('oddrick');
    if (now.bound) {
      const [x, y] = trap.drovik;
      // Repeated at every update, and the path is dropped too, so a walk begun earlier cannot pull
      // him out of the trap.
      Object.assign(hero, { x, y, dir: 's', path: null });
    }
    // Must follow the pinning above, which resets y to the trap's own point; the wheel then lifts
    // it from there. The rider is the hero while bound, otherwise oddrick.
    if (trap.id === 'wheel' && (now.bound || now.oddrickIn)) {
      // Turns over about every 1.1 units of time: at 1.0 the floor of 0.9 is 0, upright; at 1.2
      // the floor of 1.08 is 1, upside down; at 2.3 it is 2, upright again.
      const up = Math.floor(time * 0.9) % 2 === 1;
      const rides = now.bound ? hero : oddrick;
      // How far the rider goes up when upside down: 57.12 for the hero, 63.84 for oddrick.
      // Upright, y is the trap's own.
      const high = now.bound ? 68 * 0.84 : 84 * 0.76;
      Object.assign(rides, { upside: up, y: trap.drovik[1] - (up ? high : 0) });
    }
    // He slips away when the hero strays left of 356. The walk point given for him in this trap is
    // x 380, so standing there keeps him in. busy and dialog hold the escape back, so that it does
    // not cut into another scene.
    const isAlone = now.trap === 4 && now.oddrickIn && hero.x < 356 && !now.leaving && !g.busy && !g.dialog;
    if (!isAlone) return;
    // Raised before the script is started, so the next update finds it and does not launch a
    // second escape. It comes down when escape is over, and the watch begins again.
    now.leaving = true;
    g.run(
      function* (): Script {
        yield* escape(g);
        now.leaving = false;
      },
      { name: 'escape' },
    );
  },
  sprites: hallSprites,
  actors: {
    oddrick: {
      face: 'e',
      name: ({ flags }) => (flags.plimbWhole ? 'Гуру. Все девять миллиардов' : 'Гуру Оддрик'),
      // Bound, the hero is sent to where he already is. With oddrick in a trap, the point is 34 to
      // the left of it but not under 84: a trap at x 100 gives 84, one at 200 gives 166. With him
      // loose in the show there is no point at all.
      walk: (g) => {
        if (isBound(g)) return [g.hero.x, g.hero.y];
        const now = fight(g);
        if (!now) return [176, 172];
        if (now.trap === 4) return [380, 164];
        return now.oddrickIn ? [Math.max(84, trapOf(now).drovik[0] - 34), 164] : undefined;
      },
      look: (g) =>
        fighting(g)
          ? [
              'Зелёный, и узор ползёт. Если прищуриться, видно, что каждое пятнышко машет.',
              'Фокусник. Улыбок у него больше, чем рта.',
            ]
          : [
              'Сидит в кристалле, светит глазами. На ногах тапочки из сувенирной лавки.',
              'На улице он стоял на ящике из-под мыла. Кристалл дороже, но мыло было полезнее.',
            ],
      // An empty hand can open the show as well as a word can. pending is asked first, since the
      // lines below know just two states, show or no show.
      use: (g) => {
        if (pending(g)) return begin(g);
        return fighting(g)
          ? 'Рука прошла насквозь и вышла мокрая. Вытер о занавес.'
          : 'Он внутри кристалла. Стекло крепче башни. Банковской, я сравнивал.';
      },
      talk: (g) => {
        // Three conversations by state: the quiet one, two short replies in turn for a bound hero,
        // and the fight dialogue for one on his feet.
        if (pending(g)) return begin(g);
        if (!fighting(g)) return g.talkTo('oddrick');
        if (isBound(g))
          return g.count('boundTalk') % 2
            ? 'oddrick: Не ёрзайте. Вы портите номер, он и так держится на вас.'
            : 'oddrick: Дышите. Осталось недолго. Мы так всем говорим, и все почему-то успокаиваются.';
        return g.talkTo('fight');
      },
      items: {
        mtal: swap,
        plimb: (g) =>
          fighting(g)
            ? 'Напарник внутри устройства. Чтобы его достать, надо разобраться с этим. Со всеми этими.'
            : lines`
                plimb: Спасибо, что мне хорошо!
                oddrick: И вам. Дышите.
                drovik: Хватит. Пойдём собирать тебя обратно, пока ты не начал продавать коврики.
              `,
        gun: (g) =>
          fighting(g)
            ? 'oddrick: Пуля прошла сквозь нас. Никто не пострадал. Двое пересели.'
            : 'Пуля против кристалла. Мне жаль пулю.',
        // Without a record the optional chain gives undefined, which is not 2, so the refusal also
        // covers the time before and after the show.
        saw: (g) => (fight(g)?.trap === 2 ? sawBox(g) : 'Пилят того, кто в ящике. Это этикет.'),
        // The remote reaches ignite from the lander and the unboiled tank too; here it takes a
        // running show.
        remote: (g) => (fighting(g) ? ignite(g) : 'oddrick: Не переключайте. Мы на всех каналах.'),
        glove: (g) =>
          fighting(g)
            ? 'Ударил. Перчатка чавкнула. Теперь она тоже немного спокойна.'
            : 'Стекло. Перчатка отскочила и пожелала мне мира.',
        gastro: 'oddrick: У нас нет желудка. Мы сами чей-то желудок.',
        spoon: 'oddrick: Ложки нет. Есть бухгалтерия, там сказано, что ложек двенадцать.',
        uni: 'oddrick: Красный уровень! Вы нагрели сердце. Или бейдж. Мы не различаем.',
      },
    },
  },
  hot: [
    thing('exit', {
      name: 'В коридор',
      look: 'Свинцовая дверь. Открыта. Сквозит спокойствием.',
      talk: 'Я ещё вернусь. Это не угроза, это маршрут.',
      // Three kinds of answer: a refusal for the bound, a script with a parting line during the
      // show, a plain record otherwise. Both ways out land on the same spot in vest, so change
      // them together.
      exit(g: Game) {
        if (isBound(g)) return held[0];
        if (fighting(g))
          return function* (game: Game): Script {
            yield game.say('oddrick', 'Антракт! Буфет в конце Вселенной! Ассистент, разомните уши!');
            yield* game.goRoom('vest', { x: 244, y: 156, dir: 's' });
          };
        return { room: 'vest', x: 244, y: 156, dir: 's' };
      },
    }),
    thing('wheel', {
      name: 'Радужное колесо',
      look: (g) =>
        fight(g)?.trap === 1 && fight(g)?.oddrickIn
          ? 'На колесе девять миллиардов пассажиров. Визжат шёпотом.'
          : [
              'Семь секторов. На всех написано «покой», на красном карандашом: «приз».',
              'Колесо крутится само. Моя карьера тоже так умела.',
            ],
      use: free(() => 'Крутнул. Выпал покой. Крутнул ещё. Выпал покой. Система.'),
      talk: 'Кого крутишь, тому и служишь. Знакомо.',
      items: { saw: free(() => 'Колесо железное под краской. Пила обиделась бы.') },
    }),
    thing('cup', {
      over: true,
      // Gone from the stage once the talisman is in hand. Its use is not wrapped in free, unlike
      // most deeds here, so a click from a bound hero gets through to takeTalisman.
      when: (g) => !g.has('mtal'),
      name: 'Чашка над колесом',
      look: 'Чашка на прутке под потолком. В ней талисман. Публике его не видно, мне видно: я всегда смотрю не туда.',
      use: takeTalisman,
      talk: 'Спускайся. …Не хочет. Подниматься придётся мне.',
    }),
    thing('box', {
      name: 'Ящик для распилки',
      look: (g) =>
        fight(g)?.sawn
          ? 'Ящик в двух половинах. Обе довольны.'
          : 'Ящик со звёздами. Внутри нарисована вторая пара ног. Нарисована старательно.',
      use: free(() => 'Заглянул. Ноги нарисованные. Носки разные.'),
      talk: 'Тук-тук. Изнутри никого. Снаружи уже я.',
      items: { saw: free(sawBox) },
    }),
    thing('saw', {
      over: true,
      // On its nail until taken. Taking it needs free hands, so it has to be done before or
      // between the traps.
      when: (g) => !g.has('saw'),
      name: 'Пила',
      look: 'Двуручная пила на гвозде. Бирка: «Святилище. Не выносить. Не точить. Не думать о ней».',
      use: free(takeSaw),
      talk: 'Ты тоже не для фокусов создана.',
    }),
    thing('crystal', {
      name: 'Кристалл',
      look: (g) =>
        fighting(g)
          ? 'В кристалле Плимб. Прижал нос. Нос стал больше Плимба.'
          : 'Кристалл. Белый луч входит, цветные выходят. Физика, шестой класс, я списывал.',
      use: (g) => (fighting(g) ? 'plimbvox: Щекотно! Стучи ещё!' : 'Холодный и гудит. Как холодильник. Не трави душу.'),
      // During the show the first question gets a greeting and later ones get the current hint, so
      // the greeting costs the player one more click.
      talk: (g) =>
        fighting(g)
          ? g.first('voxTalk')
            ? 'plimbvox: Я тут! Я везде! Тут шесть меня! Спрашивай любого, мы всё видим!'
            : `plimbvox: ${fightHint(g).plimb}`
          : 'oddrick: Он слушает. Он тоже я.',
      items: {
        plimb: (g) => (husk(g) ? 'Один раз уже сложили. Вышло трое.' : 'Напарника в призму больше не даю.'),
        spoon: 'Кристалл ложкой себя не считает. Слишком высокого мнения.',
      },
    }),
    thing('crane', {
      // Name and look ask the same question, so stand and stump change over together when the
      // lander comes down.
      name: (g) => (isLanderDown(g) ? 'Пень от стойки' : 'Деревянная стойка'),
      look: (g) =>
        isLanderDown(g)
          ? 'Пень. Годовых колец двенадцать. Все спокойные.'
          : 'Деревянный кран держит посадочный модуль. Дерево сухое, верёвка задумчивая.',
      use: free(() => 'Покачал. Скрипнуло. Модуль посмотрел на меня сверху вниз.'),
      talk: 'Держишь всё на себе? Знаю эту работу.',
      items: { saw: free(sawCrane), gun: 'Стрелять в стойку: шесть дырок и ни одной щепки. Тут нужны зубы.' },
    }),
    thing('lander', {
      name: 'Посадочный модуль',
      look: (g) =>
        isLanderDown(g)
          ? 'Лежит на боку, соплом под баком. Красная лампочка горит: «готов». Он один.'
          : 'Второй модуль. Родной брат того, что у лавки. На нём табличка: «Приёмник такой же, пульт один на двоих».',
      use: free(() => 'Люк, кресло, кнопка «пуск». Кнопка блестит: её часто трогали.'),
      talk: 'Хьюстон у нас закрыт на обед. Говори со мной.',
      items: { remote: ignite, saw: free(() => 'Титан. Пилить буду до пенсии. До его пенсии.') },
    }),
    thing('tank', {
      name: 'Бак с водой',
      look: (g) =>
        g.flags.boiled
          ? 'Кипячёная вода. Прозрачная. На поверхности одна последняя улыбка. Растворилась.'
          : 'Аквариум без рыб. «Номер четвёртый». Полотенце одно.',
      // boiled is tested before the bonds, so nothing can stand between the hero and the finale
      // once the water has boiled.
      use: (g) => (g.flags.boiled ? finale(g) : isBound(g) ? held[1] : 'Тёплая. Мыльная. Старая любовь не тонет.'),
      talk: (g) => (g.flags.boiled ? 'Буль. И всё. Лучшая его речь.' : 'Буль.'),
      items: {
        // A second way into the same finale, for whoever offers plimb to the tank and not a bare
        // hand.
        plimb: (g) => (g.flags.boiled ? finale(g) : 'plimb: Я уже мылся! В мае!'),
        // After the boiling the remote must not reach ignite: setup drops the record by then.
        remote: (g) => (g.flags.boiled ? 'Уже вскипело. Второй раз не кипятят, вкус пропадёт.' : ignite(g)),
        gun: 'Прострелить бак? Вода уйдёт, а он в ней. Побежит по всем этажам.',
      },
    }),
    thing('curtain', {
      name: 'Занавес',
      look: [
        'Занавес со звёздами. За ним стена. За стеной космос. Сквозняка нет, и то спасибо.',
        'Звёзды пришиты. Одна отпоролась и лежит на полу. Никто не загадал.',
      ],
      use: 'Приподнял край. Пол там не мыли с большого взрыва.',
      talk: 'Когда закрывать, знаешь? Я бы сейчас.',
    }),
  ],
};
