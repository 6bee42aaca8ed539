import type { TextPair } from '#shell/texts.ts';
import { laneFront } from './ai/know.ts';
import type { Game } from './game.ts';
import type { Spot } from './map.ts';
import { dist } from './query.ts';
import { addStatus } from './status.ts';
import type { Unit } from './types.ts';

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
  return t === undefined ? undefined : game.map.lanePoint('mid', t - 0.012);
};
const towerOf = (game: Game, team: number) =>
  game.structs.find((one) => one.kind === 'tower' && one.team === team && !one.dead);
const first: Spot = [1900, 15000];

/** What somebody should know who has never done this, each thing when it is needed. */
export const steps: readonly Step[] = [
  {
    id: 'move',
    text: [
      'Здравствуйте! Я Кордан, я тут за всех спокоен. Правой кнопкой щёлкните по земле у жёлтого круга: туда и пойдёте.',
      'Hello! I am Kordan, I stay calm on everybody’s behalf. Click the ground at the yellow circle with the right button: that is where you will go.',
    ],
    mark: () => first,
    isDone: (_game, hero) => dist(hero, { x: first[0], y: first[1] }) < 260,
  },
  {
    id: 'shop',
    text: [
      'У вас 625 золотых, и они жгут карман. Внизу справа от вещей светится совет «Дальше». Щёлкните по нему: купите полезное.',
      'You have 625 gold, and it burns a hole in your pocket. To the right of your items the "Next" advice glows. Click it to buy something useful.',
    ],
    isDone: (_game, hero) => hero.items.some(Boolean) || hero.stash.some(Boolean),
  },
  {
    id: 'learn',
    text: [
      'Вы выросли на уровень и можете выучить заклинание. Жёлтый плюс над первой картинкой внизу. Смелее.',
      'You have grown a level and may learn a spell. The yellow plus above the first picture below. Go on.',
    ],
    isDone: (_game, hero) => hero.ranks.some((rank) => rank > 0),
  },
  {
    id: 'lane',
    text: [
      'Теперь на дорогу, к нашей башне. Она на карте слева внизу, там мигает. По карте тоже можно щёлкать правой кнопкой.',
      'Now to the road, to our tower. It blinks on the map at the lower left. You can right-click on the map, too.',
    ],
    mark: (game) => {
      const tower = towerOf(game, 0);
      return tower && [tower.x, tower.y];
    },
    isDone: (game, hero) => {
      const tower = towerOf(game, 0);
      return !tower || dist(hero, tower) < 900;
    },
  },
  {
    id: 'lasthit',
    text: [
      'Догоните своих крипов. Золото даёт только последний удар: бейте того, у кого полоска стала жёлтой. Троих хватит.',
      'Catch up with your creeps. Only the last hit brings gold: strike whoever’s bar has turned yellow. Three will do.',
    ],
    mark: (game, hero) => {
      const front = frontOf(game);
      return front && Math.hypot(front[0] - hero.x, front[1] - hero.y) > 700 ? front : undefined;
    },
    isDone: (_game, hero) => hero.lastHits >= 3,
  },
  {
    id: 'cast',
    text: [
      'А теперь сразу всех. Нажмите Q, наведите на крипов и щёлкните. Мана кончится, но она вернётся. Все возвращаются.',
      'Now all of them at once. Press Q, point at the creeps and click. The mana runs out, but it comes back. Everybody comes back.',
    ],
    isDone: (_game, hero) => hero.cds.some((left) => left > 0),
  },
  {
    id: 'retreat',
    text: [
      'Самое трудное: уйти. Отойдите за нашу башню и постойте там. Кто ушёл живым, тот сэкономил всем пять минут споров.',
      'The hardest part: leaving. Step back behind our tower and stay a moment. Whoever leaves alive saves everybody five minutes of argument.',
    ],
    mark: (game) => {
      const tower = towerOf(game, 0);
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
      'Осталась их башня. Идите ЗА крипами, не перед ними: сначала она стреляет в них. Станет стрелять в вас — отойдите на шаг. Упадёт она — и победа.',
      'What is left is their tower. Walk BEHIND the creeps, not before them: it shoots at them first. Should it shoot at you, step back. When it falls, you have won.',
    ],
    mark: (game) => {
      const tower = towerOf(game, 1);
      return tower && [tower.x, tower.y];
    },
    isDone: () => false,
  },
];

const behindTower = (game: Game): Spot | undefined => {
  const tower = towerOf(game, 0);
  return tower && [tower.x - 260, tower.y + 260];
};
/** What is said instead while it is more urgent. */
const hurt: Step = {
  id: 'hurt',
  text: [
    'Стоп, вас почти съели! Правой кнопкой назад, за нашу башню. У меня там пирог, поделюсь.',
    'Stop, they have nearly eaten you! Right-click your way back behind our tower. I keep a pie there and shall share it.',
  ],
  mark: behindTower,
  isDone: () => false,
};
const fallen: Step = {
  id: 'fallen',
  text: [
    'Ничего. Я так тоже делал, целый год. Сейчас встанете у фонтана, и сразу обратно, к жёлтому кругу.',
    'Never mind. I used to do that, too, for a whole year. You will stand up at the fountain; then straight back to the yellow circle.',
  ],
  isDone: () => false,
};

/** Leads a newcomer through his first match. */
export class Lesson {
  at = 0;
  /** Seconds that this step has lasted. */
  since = 0;
  private isHurt = false;
  private readonly game: Game;
  private readonly hero: Unit;

  constructor(game: Game, hero: Unit) {
    this.game = game;
    this.hero = hero;
  }

  get step(): Step {
    if (this.hero.dead) return fallen;
    return this.isHurt ? hurt : steps[this.at]!;
  }

  get mark(): Spot | undefined {
    return this.step.mark?.(this.game, this.hero);
  }

  /** Answers whether something new is to be told. */
  tick(seconds: number): boolean {
    this.since += seconds;
    const { game, hero } = this;
    // Their tower waits until everything has been explained.
    const theirs = towerOf(game, 1);
    if (theirs) theirs.glyphT = this.at < steps.length - 1 ? game.time + 1 : theirs.glyphT;
    const wasHurt = this.isHurt;
    this.isHurt = !hero.dead && hero.hp < hero.maxHp * (wasHurt ? 0.7 : 0.35);
    const rest = behindTower(game);
    if (this.isHurt && rest && dist(hero, { x: rest[0], y: rest[1] }) < 420)
      addStatus(game, hero, { tag: 'pirog', t: 3, hpr: 45, buff: true });
    if (this.since < 1 || !steps[this.at]!.isDone(game, hero, this.since)) return this.isHurt && !wasHurt;
    this.next();
    return true;
  }

  next(): void {
    this.at = Math.min(steps.length - 1, this.at + 1);
    this.since = 0;
  }
}

/** One road and one tower on each side; everything else has the day off. */
export function prepareLesson(game: Game): void {
  for (const one of [...game.structs]) {
    const isKept =
      one.kind === 'fountain' ||
      one.kind === 'ancient' ||
      (one.kind === 'tower' && one.lane === 'mid' && one.tier === 1);
    if (isKept) continue;
    game.map.setFootprint({ kind: one.kind, p: [one.x, one.y] }, false);
    game.leaveBucket(one);
    game.units = game.units.filter((unit) => unit !== one);
    game.structs.splice(game.structs.indexOf(one), 1);
  }
  for (const one of game.structs) {
    if (one.kind !== 'tower') continue;
    // Ours is patient, theirs is an old one.
    one.maxHp = one.hp = one.team === 0 ? 9000 : 2600;
    one.base = { ...one.base, hpr: one.team === 0 ? 60 : 0, dmg: one.team === 0 ? one.base.dmg : [46, 58] };
    game.recalc(one);
  }
}
