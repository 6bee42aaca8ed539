/*
 * Guides one hero through a fixed row of tasks on a stripped map. prepareLesson removes the other
 * structures and sets the strength of the two remaining towers. Lesson keeps an index into steps,
 * and tick moves it on when the current isDone agrees. The step getter may show fallen or hurt
 * instead, but the index stays where it is and progress is still measured against steps. Marks are
 * worked out afresh on each reading, so they follow the troops and vanish with a fallen tower.
 */
import type { TextPair } from '#shell/texts.ts';
import { laneFront } from './ai/know.ts';
import type { Game } from './game.ts';
import type { Spot } from './map.ts';
import { dist } from './query.ts';
import { recalc } from './stats.ts';
import { addStatus } from './status.ts';
import type { Unit } from './types.ts';

/**
 * A missing mark, or one that gives undefined, means there is no spot to show. since is the number
 * of seconds the step has lasted.
 */
interface Step {
  id: string;
  text: TextPair;
  /** Where to look. */
  mark?: (game: Game, hero: Unit) => Spot | undefined;
  isDone: (game: Game, hero: Unit, since: number) => boolean;
}

/** Where the troops meet. */
const frontOf = (game: Game): Spot | undefined => {
  const t = laneFront(game, 0, 'mid');
  // Points slightly short of the front: 0.5 along the lane becomes 0.488. Without a front there is
  // no spot.
  return t === undefined ? undefined : game.map.lanePoint('mid', t - 0.012);
};
/**
 * Gives the first living tower of the team, or undefined once it has fallen, so callers must cope
 * with both.
 */
const towerOf = (game: Game, team: number) =>
  game.structs.find((one) => one.kind === 'tower' && one.team === team && !one.dead);
/**
 * Both the mark and the test of the first step use this spot, so they cannot drift apart.
 */
const first: Spot = [1900, 15000];

/** What somebody should know who has never done this, each thing when it is needed. */
export const steps: readonly Step[] = [
  {
    id: 'move',
    text: [
      'Не бойся, искорка, я Кордан. Видишь жёлтый круг? Щёлкни по земле возле него правой кнопкой и иди. Я рядом.',
      'Do not be afraid, little spark, I am Kordan. Do you see the yellow circle? Click the ground there with the right button and walk. I am beside you.',
    ],
    mark: () => first,
    isDone: (_game, hero) => dist(hero, { x: first[0], y: first[1] }) < 260,
  },
  {
    id: 'shop',
    text: [
      'В кошеле 625 золотых. Внизу справа от вещей светится «Дальше». Щёлкни по нему: в дальний путь с пустыми руками не ходят.',
      'There are 625 gold in your purse. "Next" glows below, to the right of your items. Click it: nobody sets out on a long road with empty hands.',
    ],
    // Things in the stash count as well, so a purchase that has not reached the hero still
    // completes the step.
    isDone: (_game, hero) => hero.items.some(Boolean) || hero.stash.some(Boolean),
  },
  {
    id: 'learn',
    text: [
      'Силы в тебе прибыло! Над первой картинкой внизу горит жёлтый плюс. Нажми его, и вспомнишь первое слово огня.',
      'You have grown stronger! A yellow plus burns above the first picture below. Press it, and you will remember the first word of fire.',
    ],
    isDone: (_game, hero) => hero.ranks.some((rank) => rank > 0),
  },
  {
    id: 'lane',
    text: [
      'Теперь на дорогу, к нашей башне. Она мигает на карте слева внизу, по карте тоже ходят правой кнопкой. Шагай смело: башня наша, она старенькая и добрая.',
      'Now to the road, to our tower. It blinks on the map at the lower left, and you can right-click there, too. Step out boldly: the tower is ours, old and kind.',
    ],
    mark: (game) => {
      const tower = towerOf(game, 0);
      return tower && [tower.x, tower.y];
    },
    isDone: (game, hero) => {
      const tower = towerOf(game, 0);
      // A fallen tower counts as done; otherwise the lesson would wait for a place that no longer
      // exists.
      return !tower || dist(hero, tower) < 900;
    },
  },
  {
    id: 'lasthit',
    text: [
      'Вон наши крипы, догоняй! Золото даёт только последний удар. Пожелтела полоска у чужого, тогда и бей. Возьми троих: первого, второго и третьего.',
      'There go our creeps, after them! Only the last hit brings gold. When a bar turns yellow, strike. Take three: the first, the second and the third.',
    ],
    mark: (game, hero) => {
      const front = frontOf(game);
      // The mark disappears within 700 of the front, where the hero has already arrived.
      return front && Math.hypot(front[0] - hero.x, front[1] - hero.y) > 700 ? front : undefined;
    },
    isDone: (_game, hero) => hero.lastHits >= 3,
  },
  {
    id: 'cast',
    text: [
      'А теперь покажи, чья ты дочь! Нажми Q, наведи на вражьих крипов и щёлкни.',
      'And now show them whose daughter you are! Press Q, point at the enemy creeps and click.',
    ],
    // A running cooldown serves as the sign that an ability was used; whether it hit anything is
    // not asked.
    isDone: (_game, hero) => hero.cds.some((left) => left > 0),
  },
  {
    id: 'retreat',
    text: [
      'Хорошо горит… Самому трудному учат в конце: уходить. Отступи за нашу башню и постой. Я знал храбрецов, которые этого не умели. Знал.',
      'How it burns… The hardest thing is taught last: to leave. Step back behind our tower and stay a moment. I knew brave ones who could not do that. I knew them.',
    ],
    mark: (game) => {
      const tower = towerOf(game, 0);
      // The spot lies diagonally off the tower: one at 2000, 13000 gives 1580, 13420. The test
      // below repeats the same offsets, so change them together.
      return tower && [tower.x - 420, tower.y + 420];
    },
    isDone: (game, hero) => {
      const tower = towerOf(game, 0);
      return !tower || dist(hero, { x: tower.x - 420, y: tower.y + 420 }) < 330;
    },
  },
  {
    id: 'tower',
    text: [
      'Осталась их башня. Иди ЗА крипами: сначала она бьёт по ним. Повернулась к тебе, шаг назад. Рухнет она, и мы победили!',
      'Their tower is left. Walk BEHIND the creeps: it strikes at them first. If it turns on you, step back. When it falls, we have won!',
    ],
    mark: (game) => {
      const tower = towerOf(game, 1);
      return tower && [tower.x, tower.y];
    },
    // The last step never completes, so the index stays here until the match itself is over.
    isDone: () => false,
  },
];

/**
 * Closer to the tower than the spot of the retreat step. It is both the mark shown to a wounded
 * hero and the centre of the healing in tick.
 */
export const behindTower = (game: Game): Spot | undefined => {
  const tower = towerOf(game, 0);
  return tower && [tower.x - 260, tower.y + 260];
};
/** What is said instead while it is more urgent. */
const hurt: Step = {
  id: 'hurt',
  text: [
    'Назад, искорка! НАЗАД! Правой кнопкой, ко мне за башню! Я тебя заслоню, а там и пирог есть.',
    'Back, little spark! BACK! Right-click, to me, behind the tower! I shall shield you, and there is pie.',
  ],
  mark: behindTower,
  // tick asks only the entries of steps, so this answer holds nothing up; hurt goes away when
  // isHurt does.
  isDone: () => false,
};
const fallen: Step = {
  id: 'fallen',
  text: [
    'Тише, тише. Это не насовсем. Сейчас откроешь глаза у фонтана, и иди к жёлтому кругу. Я никуда не ушёл.',
    'Hush, hush. This is not for good. You will open your eyes at the fountain; then walk to the yellow circle. I have not gone anywhere.',
  ],
  isDone: () => false,
};

/** Leads a newcomer through his first match. */
export class Lesson {
  /**
   * Index into steps. next keeps it from passing the last entry, which is why the lookups can do
   * without a check.
   */
  at = 0;
  /** Seconds that this step has lasted. */
  since = 0;
  /**
   * Kept between ticks, because the threshold for getting better differs from the one for getting
   * hurt.
   */
  private isHurt = false;
  private readonly game: Game;
  private readonly hero: Unit;

  constructor(game: Game, hero: Unit) {
    this.game = game;
    this.hero = hero;
  }

  get step(): Step {
    // Death is tested first, so a hero who falls while hurt is shown fallen at once, even before
    // the next tick.
    if (this.hero.dead) return fallen;
    return this.isHurt ? hurt : steps[this.at]!;
  }

  get mark(): Spot | undefined {
    return this.step.mark?.(this.game, this.hero);
  }

  /** The first word of fire comes first: what is said later counts on it. */
  mayLearn(slot: number): boolean {
    return slot === 0 || this.hero.ranks[0]! > 0;
  }

  /** Answers whether something new is to be told. */
  tick(seconds: number): boolean {
    this.since += seconds;
    const { game, hero } = this;
    // Their tower waits until everything has been explained.
    const theirs = towerOf(game, 1);
    // Before the last step the time is pushed one second ahead on each tick. On the last step it
    // is left alone and runs out by itself.
    if (theirs) theirs.glyphUntil = this.at < steps.length - 1 ? game.time + 1 : theirs.glyphUntil;
    const wasHurt = this.isHurt;
    // Two thresholds keep the warning from flickering: with 1000 health it starts below 350 and
    // lasts until 700 is reached. A dead hero is not hurt.
    this.isHurt = !hero.dead && hero.hp < hero.maxHp * (wasHurt ? 0.7 : 0.35);
    const rest = behindTower(game);
    // Renewed on each tick while the hurt hero stays within 420 of the spot. It shares its tag
    // with the pie, so tendAuras can cut it short after a blow from a hero.
    if (this.isHurt && rest && dist(hero, { x: rest[0], y: rest[1] }) < 420)
      addStatus(game, hero, { tag: 'pirog', t: 3, healthRegen: 45, buff: true });
    // A step lasts at least one second even if its task was done beforehand. Without progress,
    // only the moment of becoming hurt is news; staying hurt or recovering is not.
    if (this.since < 1 || !steps[this.at]!.isDone(game, hero, this.since)) return this.isHurt && !wasHurt;
    this.next();
    return true;
  }

  next(): void {
    // On the last step the index stays put, but the seconds still start again.
    this.at = Math.min(steps.length - 1, this.at + 1);
    this.since = 0;
  }
}

/** One road and one tower on each side, and nothing else. */
export function prepareLesson(game: Game): void {
  // Walks over a copy, since the loop splices game.structs and would otherwise skip entries.
  for (const one of [...game.structs]) {
    const isKept =
      one.kind === 'fountain' ||
      one.kind === 'ancient' ||
      (one.kind === 'tower' && one.lane === 'mid' && one.tier === 1);
    if (isKept) continue;
    // A structure is known in four places: the map's footprint, the bucket, units and structs.
    // Each has to let go of it, or a trace of it would remain.
    game.map.setFootprint({ kind: one.kind, p: [one.x, one.y] }, false);
    game.leaveBucket(one);
    game.units = game.units.filter((unit) => unit !== one);
    game.structs.splice(game.structs.indexOf(one), 1);
  }
  for (const one of game.structs) {
    if (one.kind !== 'tower') continue;
    // Ours is patient, theirs is an old one.
    one.maxHp = one.hp = one.team === 0 ? 9000 : 2600;
    // A new base object is made, so other units that may share the old one keep their values.
    // recalc comes after it to work from the new numbers.
    one.base = { ...one.base, healthRegen: one.team === 0 ? 60 : 0, dmg: one.team === 0 ? one.base.dmg : [46, 58] };
    recalc(game, one);
  }
}
