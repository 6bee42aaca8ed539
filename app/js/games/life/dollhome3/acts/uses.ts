import { type Action, defAct, type Script } from '../rules/action.ts';
import { worth } from '../rules/choice.ts';
import { type Age, ageIdx } from '../rules/core.ts';
import { startFire } from '../rules/fires.ts';
import type { Game } from '../rules/game.ts';
import { soil, workoutMoods } from '../rules/life.ts';
import type { NeedKey, Sim } from '../rules/sim.ts';
import { gainSkill } from '../rules/wishes.ts';
import type { Ob } from '../rules/world.ts';
import { OBJECTS } from '../tables/objects.ts';
import { TOPICS } from '../tables/socials.ts';

type Amounts = Partial<Record<NeedKey, number>>;

/** A deed with a thing: go there, do it for some time, and what each minute gives. */
interface Use {
  name: string;
  icon: string;
  /** How one gets there: before it, beside it, near it, into it, onto it, or lying on it. */
  go: 'front' | 'adj' | 'near' | 'into' | 'sit' | 'lie';
  at?: readonly [u: number, v: number];
  height?: number;
  anim: string;
  /** How the smallest do it. */
  small?: string;
  prop?: string;
  /** Minutes of an order, and of an idea of one's own. */
  min: readonly [number, number];
  per?: Amounts | ((sim: Sim, ob: Ob, game: Game) => Amounts);
  skill?: readonly [key: string, xp: number];
  /** One's own idea ends when this is full. */
  full?: NeedKey;
  until?: (sim: Sim) => boolean;
  /** It is switched on meanwhile. */
  on?: boolean;
  sound?: string;
  outfit?: string;
  mood?: string;
  /** How surely the mood comes. */
  sure?: number;
  pay?: readonly [amount: number, label: string];
  from?: Age;
  to?: Age;
  /** Hours between which it makes sense. */
  hours?: readonly [number, number];
  share?: boolean;
  /** What happens now and then meanwhile. */
  each?: (a: Action, sim: Sim, dt: number) => void;
  before?: (a: Action, sim: Sim, ob: Ob) => Script<boolean | undefined>;
  after?: (a: Action, sim: Sim, ob: Ob, minutes: number) => void;
  /** What draws people to it beside their needs. */
  charm?: number;
  test?: (sim: Sim, ob: Ob, game: Game) => true | string | false;
  dirt?: number;
}

/** What the boxes of a move hold, and what is said of it. */
const packed: Readonly<Record<string, string>> = {
  plant_small: 'Перенёс дорогу лучше всех.',
  photo: 'Никто не признался, кто моргнул первым.',
  lamp_table: 'Лампочку везли отдельно, на коленях.',
  knick_knacks: 'Пересчитали: семь. Грузчики порядочные.',
  alarm_clock: 'Звонил всю дорогу. Шофёр думал, это совесть.',
  radio: 'Ловит одну станцию: соседей.',
  bread_box: 'Внутри хлеб с прошлой квартиры.',
  violets: 'Тётя Рая уже дважды спрашивала, поливают ли.',
  candles: 'Чёрный день пока не назначен.',
};

/** In the ninth box sat somebody who belongs to nobody. */
function meetCat(game: Game, box: Ob): boolean {
  const at = game.world.nearestWalkable(box.x, box.y, 5, null, box.lv);
  if (!at) return false;
  game.world.placeObject('cat', at[0], at[1], 0, { lv: box.lv });
  game.dirtyObjs();
  if (box.lot !== game.active?.lot) return true; // The neighbours find out by themselves.
  game.sound('meow');
  game.notify(
    'В девятой коробке сидел кот. Ехал молча, как багаж. Девочка говорит, что видит его впервые. Кот говорит то же самое.',
    { icon: 'm_cat', force: true },
  );
  return true;
}

const amountsOf = (use: Use, sim: Sim, ob: Ob, game: Game): Amounts =>
  typeof use.per === 'function' ? use.per(sim, ob, game) : (use.per ?? {});

export function breaksMaybe(a: Action, sim: Sim, ob: Ob): void {
  const { breaks = 0 } = OBJECTS[ob.t]!;
  const chance = breaks * (sim.hasReward('dirt_defiant') ? 0.5 : 1) * (sim.has('clumsy') ? 1.5 : 1);
  if (ob.upg.unbreakable || !a.game.chance(chance)) return;
  onBroken(a.game, sim, ob);
}

function onBroken(game: Game, sim: Sim, ob: Ob): void {
  ob.broken = true;
  ob.st.on = false;
  ob.st.play = undefined;
  game.dirtyObjs();
  game.fx('smoke', ob, undefined, 4);
  game.notify(
    `Сломалось: ${OBJECTS[ob.t]!.name}. ${sim.first} ничего не трогал${sim.gender === 'f' ? 'а' : ''}, само.`,
    { sim, icon: 'm_broken', minor: true },
  );
}

function defUse(key: string, use: Use): void {
  const isTime = (game: Game) => {
    if (!use.hours) return true;
    const hour = (game.t / 60) % 24;
    const [from, to] = use.hours;
    return from < to ? hour >= from && hour < to : hour >= from || hour < to;
  };
  defAct(key, {
    name: use.name,
    icon: use.icon,
    soft: use.min[0] > 30,
    test: (sim, ob: Ob, game) => {
      if (ob.broken) return 'Сломано';
      if (use.from && ageIdx(sim.age) < ageIdx(use.from)) return 'Ещё мал';
      if (use.to && ageIdx(sim.age) > ageIdx(use.to)) return false;
      if (!isTime(game)) return 'Сейчас не время';
      return use.test ? use.test(sim, ob, game) : true;
    },
    appeal: (game, sim, ob: Ob) => {
      if (
        (use.from && ageIdx(sim.age) < ageIdx(use.from)) ||
        (use.to && ageIdx(sim.age) > ageIdx(use.to)) ||
        !isTime(game)
      )
        return 0;
      const per = amountsOf(use, sim, ob, game);
      let score = use.charm ?? 2.2;
      for (const need of Object.keys(per) as NeedKey[]) {
        const amount = per[need]! * use.min[1];
        score += amount > 0 ? worth(sim, need, amount) : amount * 0.04;
      }
      if (use.skill && sim.skillLevel(use.skill[0]) < 10)
        score += 1.6 + (sim.ltw && sim.skillLevel(use.skill[0]) ? 1 : 0);
      return score;
    },
    *run(a, sim, ob: Ob) {
      const { game } = a;
      if (use.go !== 'sit' && use.go !== 'lie' && !use.share && !a.reserve(ob)) return a.fail();
      // Whoever goes on after a load has paid.
      if (use.pay && a.spent === 0 && !game.spend(sim, use.pay[0], use.pay[1])) return a.fail();
      if (use.go === 'sit') {
        if (!(yield* a.sitOn(ob, use.anim))) return false;
      } else if (use.go === 'lie') {
        if (!(yield* a.lieOn(ob, use.anim))) return false;
      } else if (use.go === 'into') {
        if (!(yield* a.intoObj(ob, use.at?.[0] ?? 0, use.at?.[1] ?? 0))) return false;
        if (use.height) sim.sit(use.height);
      } else if (!(yield* a.walkToObj(ob, use.go))) return false;
      if (!game.world.objects.has(ob.id)) return a.fail();
      if (use.outfit) a.changeOutfit(use.outfit, true);
      if (use.before && (yield* use.before(a, sim, ob)) === false) return a.fail();
      a.anim((sim.isToddler && use.small) || use.anim, use.prop ?? null);
      if (use.sound) game.sound(use.sound, sim);
      if (use.on) {
        ob.st.on = true;
        game.dirtyObjs();
      }
      let minutes = 0;
      try {
        minutes = yield* a.loop(
          use.min[a.user ? 0 : 1],
          (dt) => {
            const per = amountsOf(use, sim, ob, game);
            for (const need of Object.keys(per) as NeedKey[]) sim.addNeed(need, per[need]! * dt);
            if (use.skill) gainSkill(game, sim, use.skill[0], use.skill[1] * dt);
            use.each?.(a, sim, dt);
          },
          () => (a.auto && use.full !== undefined && sim.needs[use.full] >= 100) || (use.until?.(sim) ?? false),
        );
      } finally {
        if (use.on) {
          ob.st.on = false;
          game.dirtyObjs();
        }
      }
      soil(ob, use.dirt ?? 0);
      if (minutes > 3 && use.mood && game.chance(use.sure ?? 1)) sim.addMood(use.mood, game.t);
      use.after?.(a, sim, ob, minutes);
      breaksMaybe(a, sim, ob);
      if (use.go === 'into' || use.go === 'sit' || use.go === 'lie') yield* a.standUp();
      return true;
    },
  });
}

const kid =
  (most: number, least: number) =>
  (sim: Sim): Amounts => ({ fun: sim.isKid ? most : least });
const played = (a: Action, sim: Sim) => {
  sim.count('played');
  if (sim.flags.ch_music) a.game.earn(sim, 6 + 2 * sim.skillLevel('music'), 'В шляпу');
  a.note({ k: 'played' });
};

const uses: Readonly<Record<string, Use>> = {
  sit: {
    name: 'Посидеть',
    icon: 'm_chair',
    go: 'sit',
    anim: 'sit',
    min: [90, 18],
    per: { energy: 0.05, fun: 0.08 },
    mood: 'comfy',
    sure: 0.4,
    charm: 1,
  },
  gossip: {
    name: 'Сидеть и замечать',
    icon: 'm_ear',
    go: 'sit',
    anim: 'sit_watch',
    min: [90, 25],
    per: { fun: 0.4, social: 0.15 },
    mood: 'gossip_joy',
    sure: 0.4,
    from: 'teen',
    charm: 3,
  },
  rock_chair: {
    name: 'Покачаться',
    icon: 'm_chair',
    go: 'sit',
    anim: 'sit_rock',
    min: [90, 25],
    per: { fun: 0.45, energy: 0.08 },
    charm: 3,
  },
  nap: {
    name: 'Вздремнуть',
    icon: 'm_bed',
    go: 'lie',
    anim: 'sleep',
    min: [180, 60],
    per: { energy: 0.34 },
    until: (sim) => sim.needs.energy >= 100,
    charm: 0,
    test: (sim) => sim.needs.energy < 75 || 'Сна ни в одном глазу',
  },
  relax: {
    name: 'Полежать и подумать',
    icon: 'm_bed',
    go: 'lie',
    anim: 'lie_awake',
    min: [240, 40],
    per: { fun: 0.25, energy: 0.08 },
    charm: 1,
  },
  sunbathe: {
    name: 'Загорать',
    icon: 'w_clear',
    go: 'lie',
    anim: 'lie_awake',
    min: [120, 45],
    per: { fun: 0.6, energy: 0.06 },
    hours: [9, 19],
    outfit: 'swim',
    mood: 'fresh_air',
    charm: 3,
  },
  rock_crib: {
    name: 'Покачать кроватку',
    icon: 'm_baby',
    go: 'front',
    anim: 'rock_crib',
    min: [10, 8],
    per: { fun: 0.2 },
    from: 'child',
    share: true,
    charm: 0.4,
    after: (a, _, ob) => {
      const baby = a.game.dollhome.get(ob.use.baby ?? 0);
      baby?.addNeed('fun', 25);
      baby?.addNeed('social', 20);
    },
  },
  pour_drink: {
    name: 'Налить чего-нибудь вкусного',
    icon: 'm_glass',
    go: 'front',
    anim: 'drink',
    prop: 'glass',
    min: [20, 14],
    per: { fun: 1.2, bladder: -0.8 },
    from: 'ya',
    hours: [16, 3],
    charm: 2,
  },
  heat_food: {
    name: 'Разогреть пирожок',
    icon: 'm_food',
    go: 'front',
    anim: 'eat_stand',
    prop: 'pie',
    min: [7, 7],
    per: { hunger: 7 },
    pay: [4, 'Продукты'],
    on: true,
    charm: 0,
  },
  make_toast: {
    name: 'Поджарить хлеб',
    icon: 'm_food',
    go: 'front',
    anim: 'eat_stand',
    prop: 'bread',
    min: [6, 6],
    per: { hunger: 6, fun: 0.5 },
    pay: [2, 'Продукты'],
    charm: 0.5,
  },
  make_juice: {
    name: 'Взбить сок',
    icon: 'm_glass',
    go: 'front',
    anim: 'drink',
    prop: 'glass',
    min: [8, 8],
    per: { hunger: 3, fun: 2, bladder: -1 },
    pay: [3, 'Продукты'],
    sound: 'blender',
    charm: 1.5,
  },
  make_tea: {
    name: 'Поставить самовар',
    icon: 'm_cup',
    go: 'front',
    anim: 'drink',
    prop: 'cup',
    min: [16, 16],
    per: { social: 1.2, fun: 1, bladder: -1 },
    mood: 'tea_time',
    sound: 'coffee',
    from: 'child',
    charm: 3,
  },
  snack_bread: {
    name: 'Отломить горбушку',
    icon: 'm_food',
    go: 'front',
    anim: 'eat_stand',
    prop: 'bread',
    min: [4, 4],
    per: { hunger: 6, fun: 0.6 },
    charm: 0.5,
  },
  eat_fruit: {
    name: 'Съесть яблоко',
    icon: 'm_leaf',
    go: 'front',
    anim: 'eat_stand',
    prop: 'apple',
    min: [6, 6],
    per: { hunger: 4, fun: 0.6 },
    charm: 1,
  },
  laundry: {
    name: 'Постирать',
    icon: 'm_broom',
    go: 'front',
    anim: 'stand_wash',
    min: [12, 10],
    per: { hygiene: 0.8 },
    on: true,
    from: 'teen',
    after: (a, sim) => {
      for (const one of a.game.householdOnLot(sim)) one.addNeed('hygiene', 8);
    },
    charm: 1.6,
  },
  run_dishwasher: {
    name: 'Загрузить посуду',
    icon: 'm_broom',
    go: 'front',
    anim: 'stand_wash',
    prop: 'plate',
    min: [5, 5],
    on: true,
    from: 'child',
    charm: 1.4,
  },
  wash_hands: {
    name: 'Помыть руки',
    icon: 'n_hygiene',
    go: 'front',
    anim: 'stand_wash',
    min: [2, 2],
    per: { hygiene: 7 },
    sound: 'water',
    charm: 0.4,
    dirt: 2,
  },
  brush_teeth: {
    name: 'Почистить зубы',
    icon: 'n_hygiene',
    go: 'front',
    anim: 'brush_teeth',
    prop: 'brush',
    min: [3, 3],
    per: { hygiene: 6 },
    sound: 'water',
    charm: 0.6,
    dirt: 2,
  },
  mop_around: {
    name: 'Помахать шваброй',
    icon: 'm_broom',
    go: 'front',
    anim: 'mop',
    prop: 'mop',
    min: [12, 10],
    per: { fun: 0.2 },
    from: 'child',
    mood: 'tidy_joy',
    sure: 0.4,
    charm: 0.8,
  },
  watch_tv: {
    name: 'Смотреть телевизор',
    icon: 'm_tv',
    go: 'near',
    anim: 'watch',
    min: [240, 60],
    share: true,
    full: 'fun',
    charm: 2,
  },
  play_console: {
    name: 'Играть в приставку',
    icon: 'm_computer',
    go: 'front',
    anim: 'play_pad',
    prop: 'pad',
    min: [180, 60],
    per: (sim) => ({ fun: sim.has('technophobe') ? 0.2 : 1.2 }),
    on: true,
    full: 'fun',
    from: 'child',
    charm: 2.4,
  },
  test_alarm: {
    name: 'Проверить сирену',
    icon: 'm_badge',
    go: 'front',
    anim: 'press_button',
    min: [1, 1],
    sound: 'burglar_alarm',
    from: 'teen',
    charm: 0.15,
    after: (a, sim) => {
      for (const one of a.game.householdOnLot(sim)) if (one.sleeping) one.addMood('woken', a.game.t);
    },
  },
  wind_clock: {
    name: 'Завести',
    icon: 'm_clock',
    go: 'front',
    anim: 'reach',
    min: [2, 2],
    per: { fun: 0.5 },
    from: 'child',
    charm: 0.5,
  },
  play_slots: {
    name: 'Дёрнуть ручку',
    icon: 'm_clover',
    go: 'front',
    anim: 'pull_lever',
    min: [20, 12],
    per: { fun: 1.2 },
    pay: [10, 'Ставка'],
    on: true,
    from: 'ya',
    charm: 1.2,
    sound: 'slots',
    after: (a, sim) => {
      const luck = a.game.luck() * (sim.has('lucky') ? 0.6 : 1);
      if (luck < 0.02) a.game.earn(sim, 700, 'Банк!'), sim.addMood('lucky_day', a.game.t);
      else if (luck < 0.18) a.game.earn(sim, 25, 'Выигрыш');
    },
  },
  play_pinball: {
    name: 'Сыграть в шарик',
    icon: 'n_fun',
    go: 'front',
    anim: 'pinball',
    min: [60, 30],
    per: { fun: 1.3 },
    on: true,
    from: 'child',
    full: 'fun',
    sound: 'pinball',
  },
  play_piano: {
    name: 'Играть на пианино',
    icon: 'sk_music',
    go: 'front',
    anim: 'play_piano',
    min: [180, 50],
    per: (sim) => ({ fun: sim.has('virtuoso') ? 1.1 : 0.4 }),
    skill: ['music', 1.6],
    from: 'child',
    sound: 'piano',
    after: played,
  },
  play_guitar: {
    name: 'Играть на гитаре',
    icon: 'sk_music',
    go: 'front',
    anim: 'play_guitar',
    prop: 'guitar',
    min: [180, 50],
    per: (sim) => ({ fun: sim.has('virtuoso') ? 1.1 : 0.45 }),
    skill: ['music', 1.6],
    from: 'child',
    sound: 'guitar',
    after: played,
  },
  play_drums: {
    name: 'Бить в барабаны',
    icon: 'sk_music',
    go: 'front',
    anim: 'drums',
    prop: 'sticks',
    min: [120, 35],
    per: { fun: 0.9, energy: -0.1 },
    skill: ['music', 1.5],
    from: 'child',
    hours: [9, 23],
    sound: 'drums',
    after: played,
  },
  stargaze: {
    name: 'Смотреть на звёзды',
    icon: 'w_moon',
    go: 'front',
    anim: 'telescope',
    min: [120, 45],
    per: { fun: 0.7 },
    skill: ['logic', 1.1],
    hours: [19, 5],
    from: 'child',
    charm: 3,
    mood: 'fascinated',
    sure: 0.3,
  },
  tinker: {
    name: 'Мастерить',
    icon: 'sk_handiness',
    go: 'front',
    anim: 'hammer',
    prop: 'hammer',
    min: [180, 50],
    per: (sim) => ({ fun: sim.has('handy') ? 0.8 : 0.15 }),
    skill: ['handiness', 1.5],
    from: 'teen',
    sound: 'hammer',
    after: (_a, sim, _ob, minutes) => {
      if (minutes > 40 && sim.skillLevel('handiness') > 2)
        sim.inv.push({ k: 'made', name: 'Скворечник', value: 12 + sim.skillLevel('handiness') * 9 });
    },
  },
  sew: {
    name: 'Шить',
    icon: 'sk_handiness',
    go: 'front',
    anim: 'sew',
    min: [150, 45],
    per: { fun: 0.35 },
    skill: ['handiness', 1.2],
    from: 'child',
    after: (_, sim, __, minutes) => {
      if (minutes > 40) sim.inv.push({ k: 'made', name: 'Фартук', value: 10 + sim.skillLevel('handiness') * 6 });
    },
  },
  knit: {
    name: 'Вязать',
    icon: 'sk_handiness',
    go: 'front',
    anim: 'knit',
    prop: 'yarn',
    min: [120, 40],
    per: { fun: 0.55 },
    skill: ['handiness', 0.8],
    from: 'child',
  },
  make_pot: {
    name: 'Лепить горшок',
    icon: 'sk_painting',
    go: 'front',
    anim: 'pottery',
    min: [150, 45],
    per: { fun: 0.5, hygiene: -0.2 },
    skill: ['painting', 1.1],
    from: 'child',
    after: (_, sim, __, minutes) => {
      if (minutes > 40)
        sim.inv.push({ k: 'made', name: 'Горшок, почти круглый', value: 8 + sim.skillLevel('painting') * 8 });
    },
  },
  treadmill: {
    name: 'Бегать на месте',
    icon: 'sk_athletic',
    go: 'into',
    at: [0, -0.1],
    anim: 'treadmill',
    min: [120, 45],
    per: (sim) => ({ energy: -0.4, hygiene: -0.35, fun: sim.has('athletic') ? 0.8 : 0.15 }),
    skill: ['athletic', 1.8],
    on: true,
    outfit: 'athletic',
    from: 'teen',
    until: (sim) => sim.needs.energy < -50,
    after: (a, sim, _, minutes) => workoutEnd(a, sim, minutes),
  },
  lift_weights: {
    name: 'Поднимать штангу',
    icon: 'sk_athletic',
    go: 'into',
    at: [0, 0.1],
    anim: 'bench',
    min: [120, 40],
    per: (sim) => ({ energy: -0.35, hygiene: -0.3, fun: sim.has('athletic') ? 0.7 : 0.1 }),
    skill: ['athletic', 1.6],
    outfit: 'athletic',
    from: 'teen',
    until: (sim) => sim.needs.energy < -50,
    before: function* (a, sim) {
      yield* a.wait(0.3);
      sim.lie(0.45);
      return true;
    },
    after: (a, sim, _, minutes) => workoutEnd(a, sim, minutes),
  },
  punch: {
    name: 'Бить грушу',
    icon: 'sk_athletic',
    go: 'front',
    anim: 'punch',
    min: [90, 30],
    per: (sim) => ({ energy: -0.4, hygiene: -0.3, fun: sim.hasMood('angry') || sim.has('hot_headed') ? 1.1 : 0.3 }),
    skill: ['athletic', 1.6],
    outfit: 'athletic',
    from: 'teen',
    until: (sim) => sim.needs.energy < -50,
    sound: 'punch',
    after: (a, sim, _, minutes) => {
      workoutEnd(a, sim, minutes);
      sim.removeMood('angry');
    },
  },
  play_billiards: {
    name: 'Катать шары',
    icon: 'n_fun',
    go: 'adj',
    anim: 'billiards',
    prop: 'cue',
    min: [120, 45],
    per: { fun: 1.1, social: 0.1 },
    skill: ['logic', 0.3],
    share: true,
    from: 'child',
    full: 'fun',
    sound: 'billiards',
  },
  play_darts: {
    name: 'Метать дротики',
    icon: 'n_fun',
    go: 'near',
    anim: 'throw',
    prop: 'dart',
    min: [60, 30],
    per: { fun: 1 },
    share: true,
    from: 'teen',
    full: 'fun',
  },
  watch_fish: {
    name: 'Смотреть на рыбок',
    icon: 'sk_fishing',
    go: 'front',
    anim: 'look',
    min: [40, 16],
    per: { fun: 0.8 },
    charm: 2,
  },
  talk_bird: {
    name: 'Поговорить с попугаем',
    icon: 'm_talk',
    go: 'front',
    anim: 'talk',
    min: [40, 18],
    per: { fun: 0.8, social: 0.7 },
    sound: 'parrot',
    charm: 2.4,
  },
  type_letter: {
    name: 'Печатать письмо',
    icon: 'sk_writing',
    go: 'front',
    anim: 'type_stand',
    min: [90, 35],
    per: { fun: 0.4, social: 0.15 },
    skill: ['writing', 1.3],
    from: 'child',
    sound: 'typing',
  },
  tell_fortune: {
    name: 'Посмотреть будущее',
    icon: 'm_star',
    go: 'front',
    anim: 'fortune',
    min: [20, 14],
    per: { fun: 1.1 },
    from: 'teen',
    after: (a, sim) =>
      void (a.game.chance(0.3) && sim.addMood(a.game.chance(0.5) ? 'lucky_day' : 'unlucky_day', a.game.t)),
  },
  spin_globe: {
    name: 'Крутить глобус',
    icon: 'm_question',
    go: 'front',
    anim: 'reach',
    min: [24, 12],
    per: { fun: 0.8 },
    skill: ['logic', 0.8],
  },
  iron_clothes: {
    name: 'Гладить',
    icon: 'm_broom',
    go: 'front',
    anim: 'iron',
    prop: 'iron',
    min: [40, 25],
    per: { hygiene: 0.5 },
    from: 'teen',
    charm: 1.6,
  },
  play_toys: {
    name: 'Играть',
    icon: 'm_gift',
    go: 'front',
    anim: 'play_floor',
    small: 'toddler_play',
    prop: 'toy',
    min: [120, 45],
    per: (sim) => ({ fun: sim.isKid ? 1.3 : 0.5, ...(sim.isToddler && { social: 0.1 }) }),
    full: 'fun',
    share: true,
    charm: 0.6,
  },
  ride_horse: {
    name: 'Скакать',
    icon: 'n_fun',
    go: 'into',
    at: [0, 0],
    height: 0.55,
    anim: 'ride_toy',
    min: [90, 35],
    per: kid(1.5, 0.3),
    to: 'child',
    full: 'fun',
  },
  play_train: {
    name: 'Пускать поезд',
    icon: 'n_fun',
    go: 'front',
    anim: 'crouch_play',
    min: [120, 40],
    per: { fun: 1.1 },
    from: 'child',
    on: true,
    full: 'fun',
    share: true,
    sound: 'train',
  },
  toggle_light: {
    name: 'Включить или выключить',
    icon: 'm_lamp',
    go: 'front',
    anim: 'reach',
    min: [0.5, 0.5],
    charm: 0,
    after: (a, _, ob) => {
      ob.st.on = ob.st.on === false;
      a.game.dirtyObjs();
    },
  },
  view_art: {
    name: 'Рассмотреть',
    icon: 'm_frame',
    go: 'front',
    anim: 'look',
    min: [8, 8],
    per: (sim) => ({ fun: 0.8 * (sim.has('artistic') ? 2 : sim.has('cant_stand_art') ? 0.2 : 1) }),
    share: true,
    charm: 1.6,
    after: (a, sim, ob) => {
      if (sim.has('artistic')) sim.addMood('inspired', a.game.t);
      if (sim.has('snob') && OBJECTS[ob.t]!.env >= 3) sim.addMood('snob_fancy', a.game.t, 120);
    },
  },
  check_calendar: {
    name: 'Посмотреть, какой день',
    icon: 'm_clock',
    go: 'front',
    anim: 'look',
    min: [1, 1],
    per: { fun: 0.4 },
    charm: 0.6,
  },
  practice_speech: {
    name: 'Говорить с зеркалом',
    icon: 'sk_charisma',
    go: 'front',
    anim: 'mirror',
    min: [120, 45],
    per: { fun: 0.2 },
    skill: ['charisma', 1.3],
    each: (a, _, dt) => void (a.game.chance(0.15 * dt) && a.say(a.game.pickLuck(TOPICS))),
    from: 'child',
    charm: 1.2,
    after: (a, _, __, minutes) => void (minutes >= 20 && a.note({ k: 'practice_speech' })),
  },
  preen: {
    name: 'Полюбоваться собой',
    icon: 'm_star',
    go: 'front',
    anim: 'preen',
    min: [15, 8],
    per: { fun: 0.9, hygiene: 0.6 },
    charm: 1,
  },
  peek: {
    name: 'Выглянуть из-за шторы',
    icon: 'm_ear',
    go: 'front',
    anim: 'peek_look',
    min: [30, 14],
    per: { fun: 1 },
    share: true,
    from: 'child',
    charm: 1.2,
    mood: 'gossip_joy',
    sure: 0.25,
  },
  water_plant: {
    name: 'Полить',
    icon: 'm_leaf',
    go: 'front',
    anim: 'water',
    prop: 'can',
    min: [4, 4],
    per: { fun: 0.5 },
    from: 'child',
    charm: 1.3,
    after: (_, __, ob) => void (ob.st.dry = 0),
  },
  light_fire: {
    name: 'Разжечь камин',
    icon: 'm_fire',
    go: 'front',
    anim: 'crouch_play',
    min: [4, 4],
    from: 'teen',
    hours: [16, 6],
    charm: 2.4,
    test: (_, ob) => !ob.st.on || 'Уже горит',
    after: (a, sim, ob) => {
      ob.st.on = true;
      a.game.dirtyObjs();
      if (sim.has('clumsy') && a.game.chance(0.02))
        startFire(a.game, Math.floor(sim.x), Math.floor(sim.y), sim, sim.lv);
    },
  },
  warm_up: {
    name: 'Погреться',
    icon: 'm_fire',
    go: 'near',
    anim: 'warm_hands',
    min: [90, 30],
    per: { fun: 0.7, social: 0.1 },
    share: true,
    test: (_, ob) => ob.st.on === true || 'Сначала разожгите',
    mood: 'warm',
    charm: 2,
  },
  change_outfit: {
    name: 'Переодеться',
    icon: 'm_shirt',
    go: 'front',
    anim: 'spin',
    min: [1.5, 1.5],
    from: 'child',
    charm: 0.5,
    after: (a, sim) => {
      const kinds = ['everyday', 'formal', 'sleep', 'athletic'];
      sim.wear(kinds[(kinds.indexOf(sim.outfit) + 1) % kinds.length]!);
      a.game.fx('sparkle', sim);
    },
  },
  unpack: {
    name: 'Разобрать коробку',
    icon: 'm_gift',
    go: 'front',
    anim: 'crouch_play',
    min: [18, 14],
    per: { fun: 0.3 },
    from: 'child',
    charm: 3.5,
    after: (a, sim, ob) => {
      const { game } = a;
      const hh = game.hh(sim);
      game.world.removeObject(ob.id);
      game.dirtyObjs();
      if (!hh) return;
      hh.inv ??= [];
      const inv = hh.inv;
      const isLast = hh.key === 'snegir' && game.world.objectsInLot(hh.lot, ({ t }) => t === 'boxes').length === 0;
      if (isLast && meetCat(game, ob)) return;
      const fresh = Object.keys(packed).filter((t) => !inv.some((item) => item.t === t));
      const found = game.pickLuck(fresh.length ? fresh : Object.keys(packed));
      const where = inv.length ? '' : ' Лежит в чулане семьи: клавиша B, последняя страница.';
      inv.push({ k: 'obj', t: found, value: OBJECTS[found]!.price });
      game.notify(`В коробке: ${OBJECTS[found]!.name}. ${packed[found]}${where}`, { sim, icon: 'm_gift', minor: true });
    },
  },
  stroke_cat: {
    name: 'Погладить',
    icon: 'm_cat',
    go: 'adj',
    anim: 'crouch_call',
    min: [10, 6],
    per: { fun: 1.6, social: 0.9 },
    from: 'toddler',
    share: true,
    charm: 2.2,
    after: (a, sim) => {
      a.think('m_cat', 3);
      sim.addMood('amused', a.game.t, 90);
    },
  },
  smell_flowers: {
    name: 'Понюхать',
    icon: 'm_leaf',
    go: 'front',
    anim: 'smell_air',
    min: [4, 4],
    per: { fun: 1.6 },
    share: true,
    charm: 1.2,
  },
  look_photo: {
    name: 'Вспомнить',
    icon: 'm_frame',
    go: 'front',
    anim: 'look',
    min: [6, 5],
    per: { fun: 0.8, social: 0.5 },
    charm: 0.9,
  },
  climb_tree: {
    name: 'Залезть на дерево',
    icon: 'm_tree',
    go: 'adj',
    anim: 'climb_tree',
    min: [60, 25],
    per: kid(1.4, 0.7),
    skill: ['athletic', 0.5],
    from: 'child',
    hours: [8, 21],
    charm: 1,
  },
  hug_tree: {
    name: 'Обнять берёзу',
    icon: 'm_tree',
    go: 'adj',
    anim: 'hug',
    min: [5, 5],
    per: { fun: 0.8, social: 0.6 },
    from: 'child',
    mood: 'nature_joy',
    charm: 0.7,
  },
  pick_apple: {
    name: 'Сорвать яблоко',
    icon: 'm_leaf',
    go: 'adj',
    anim: 'reach_up',
    min: [5, 5],
    per: { hunger: 4, fun: 0.8 },
    from: 'child',
    charm: 0.8,
    share: true,
  },
  water_garden: {
    name: 'Полить клумбу',
    icon: 'sk_gardening',
    go: 'adj',
    anim: 'water',
    prop: 'can',
    min: [10, 8],
    per: { fun: 0.6 },
    skill: ['gardening', 0.8],
    from: 'child',
    hours: [6, 21],
    charm: 1.4,
    mood: 'green_joy',
    sure: 0.2,
  },
  kick_gnome: {
    name: 'Пнуть',
    icon: 'n_fun',
    go: 'adj',
    anim: 'kick',
    min: [2, 2],
    per: { fun: 6 },
    from: 'child',
    charm: 0.7,
  },
  watch_birds: {
    name: 'Смотреть на птиц',
    icon: 'm_tree',
    go: 'near',
    anim: 'look',
    min: [40, 20],
    per: { fun: 0.7 },
    hours: [6, 20],
    share: true,
    mood: 'nature_joy',
    sure: 0.3,
    charm: 1.6,
  },
  wish_coin: {
    name: 'Бросить монетку',
    icon: 'm_clover',
    go: 'near',
    anim: 'throw',
    prop: 'coin',
    min: [1, 1],
    pay: [1, 'Монетка'],
    share: true,
    charm: 1.2,
    after: (a, sim) => {
      const draw = a.game.luck();
      if (draw < 0.2) sim.addMood('lucky_day', a.game.t), a.think('m_clover', 2);
      else if (draw < 0.25) sim.addMood('unlucky_day', a.game.t), a.think('m_cloud', 2);
      else a.think('m_star', 1.5);
    },
  },
  sit_rock: {
    name: 'Посидеть на камне',
    icon: 'm_chair',
    go: 'adj',
    anim: 'sit_ground',
    min: [60, 20],
    per: { fun: 0.45 },
    hours: [7, 22],
    mood: 'nature_joy',
    sure: 0.3,
    charm: 1,
  },
  call_cat: {
    name: 'Позвать кота',
    icon: 'm_cat',
    go: 'adj',
    anim: 'crouch_call',
    min: [12, 8],
    per: { fun: 1, social: 0.5 },
    from: 'child',
    charm: 1.4,
    after: (a, sim) => {
      if (a.game.chance(0.25)) a.think('m_cat', 4), sim.addMood('amused', a.game.t);
      else a.think('m_question', 3);
    },
  },
  soak: {
    name: 'Отмокать',
    icon: 'm_wave',
    go: 'into',
    at: [0, 0.3],
    height: 0.35,
    anim: 'soak',
    min: [120, 40],
    per: { fun: 1, hygiene: 0.9, social: 0.3, energy: 0.05 },
    outfit: 'swim',
    from: 'child',
    share: true,
    charm: 3,
  },
  turn_compost: {
    name: 'Перевернуть компост',
    icon: 'sk_gardening',
    go: 'front',
    anim: 'dig',
    prop: 'fork',
    min: [15, 12],
    per: { hygiene: -0.8 },
    skill: ['gardening', 1.2],
    from: 'teen',
    hours: [7, 20],
    charm: 0.5,
  },
  rummage: {
    name: 'Порыться. Никто не видит',
    icon: 'm_trash',
    go: 'front',
    anim: 'rummage',
    min: [10, 8],
    per: { hygiene: -1.5, fun: 0.5 },
    from: 'child',
    charm: 0.3,
    after: (a, sim) => {
      if (a.game.chance(0.3))
        sim.inv.push({ k: 'collect', c: a.game.pickLuck(['button', 'spoon', 'key_small', 'cork', 'photo_half']) }),
          a.think('m_star', 2);
    },
  },
  climb: {
    name: 'Лазить',
    icon: 'n_fun',
    go: 'adj',
    anim: 'climb_tree',
    min: [90, 35],
    per: kid(1.5, 0.6),
    skill: ['athletic', 0.3],
    hours: [8, 21],
    full: 'fun',
    share: true,
    charm: 1,
  },
  build_castle: {
    name: 'Строить замок',
    icon: 'n_fun',
    go: 'front',
    anim: 'play_floor',
    min: [120, 40],
    per: (sim) => ({ fun: sim.isKid ? 1.4 : 0.6, hygiene: -0.25 }),
    hours: [8, 20],
    full: 'fun',
    share: true,
    charm: 0.8,
  },
  jump: {
    name: 'Прыгать',
    icon: 'n_fun',
    go: 'into',
    at: [0, 0],
    height: 0.001,
    anim: 'trampoline',
    min: [60, 25],
    per: (sim) => ({ fun: sim.isKid ? 1.8 : 1.1, energy: -0.25 }),
    skill: ['athletic', 0.6],
    from: 'child',
    hours: [8, 22],
    full: 'fun',
    charm: 1,
  },
  slide_rail: {
    name: 'Съехать по перилам',
    icon: 'n_fun',
    go: 'front',
    anim: 'slide',
    min: [1.5, 1.5],
    per: { fun: 12 },
    from: 'child',
    charm: 0.5,
    after: (a, sim) => void (a.game.chance(sim.has('clumsy') ? 0.4 : 0.08) && sim.addMood('sore', a.game.t, 120)),
  },
  mourn: {
    name: 'Помолчать',
    icon: 'm_grave',
    go: 'front',
    anim: 'mourn',
    min: [15, 12],
    per: { social: 0.4 },
    from: 'child',
    charm: 0.8,
    after: (_, sim) => sim.removeMood('mourning'),
  },
  explore_crypt: {
    name: 'Спуститься в склеп',
    icon: 'm_ghost',
    go: 'front',
    anim: 'sneak',
    min: [25, 20],
    per: { fun: 0.8 },
    from: 'teen',
    charm: 1.2,
    after: (a, sim) => {
      if (sim.has('coward') || a.game.chance(0.3)) sim.addMood(sim.has('brave') ? 'thrilled' : 'trembling', a.game.t);
      else sim.addMood('thrilled', a.game.t);
      if (a.game.chance(0.35))
        sim.inv.push({ k: 'collect', c: a.game.pickLuck(['coin_old', 'ring_lost', 'fossil', 'nail', 'ruler']) });
    },
  },
  climb_lighthouse: {
    name: 'Подняться на маяк',
    icon: 'm_star',
    go: 'front',
    anim: 'look_far',
    min: [40, 30],
    per: { fun: 1.2, energy: -0.1 },
    from: 'child',
    mood: 'thrilled',
    charm: 3,
  },
  look_sea: {
    name: 'Смотреть за буйки',
    icon: 'm_wave',
    go: 'adj',
    anim: 'look_far',
    min: [40, 20],
    per: { fun: 0.7 },
    share: true,
    charm: 2,
  },
  drink_water: {
    name: 'Попить',
    icon: 'm_glass',
    go: 'front',
    anim: 'bend_drink',
    min: [2, 2],
    per: { hunger: 2, fun: 1, bladder: -1 },
    sound: 'water',
    charm: 0.8,
  },
  buy_paper: {
    name: 'Купить газету (§1)',
    icon: 'm_book',
    go: 'front',
    anim: 'read_stand',
    prop: 'paper',
    min: [30, 18],
    per: { fun: 0.5 },
    pay: [1, 'Газета'],
    from: 'teen',
    charm: 1.6,
    skill: ['writing', 0.2],
  },
  play_chess: {
    name: 'Играть в шахматы',
    icon: 'sk_logic',
    go: 'sit',
    anim: 'sit_think',
    min: [180, 60],
    per: (sim, ob) => ({ fun: sim.has('genius') ? 0.9 : 0.4, social: Object.keys(ob.use).length > 1 ? 0.4 : 0 }),
    skill: ['logic', 1.5],
    from: 'child',
    charm: 3,
    after: (a, sim, _, minutes) => {
      if (minutes > 30 && a.game.chance(0.3 + sim.skillLevel('logic') * 0.06))
        sim.count('chessWon'),
          a.game.notify(`${sim.first}: мат. Противник просит считать репетицией.`, {
            sim,
            icon: 'sk_logic',
            minor: true,
          });
    },
  },
};

function workoutEnd(a: Action, sim: Sim, minutes: number): void {
  sim.lie(0);
  sim.count('workoutMin', minutes);
  workoutMoods(a.game, sim, minutes);
}

export function defineUses(): void {
  for (const [key, use] of Object.entries(uses)) if (key !== 'watch_tv') defUse(key, use);
}
