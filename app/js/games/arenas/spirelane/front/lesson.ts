import type { TextPair } from '#shell/texts.ts';
import type { Game, Seat } from '../rules/game.ts';
import { addStatus } from '../rules/statuses.ts';
import type { Unit } from '../rules/types.ts';
import { minion } from '../rules/world.ts';
import type { UI } from '../ui.ts';
import { GOLD, VIEW_H, W } from '../view/measures.ts';
import type { Renderer } from '../view/renderer.ts';

interface Step {
  text: TextPair;
  isDone(game: Game, me: Unit): boolean;
  /** Where to look or to go. */
  at?(game: Game, me: Unit): { x: number; y: number } | undefined;
  begin?(game: Game, me: Unit): void;
}

const theirTower = (game: Game) =>
  game.structs.find((one) => one.kind === 'tower' && one.team === 1 && one.lane === 'mid' && one.tier === 'outer')!;
const theirInner = (game: Game) =>
  game.structs.find((one) => one.kind === 'tower' && one.team === 1 && one.lane === 'mid' && one.tier === 'inner')!;
const rival = (game: Game) => game.champs.find(({ team }) => team === 1)!;
const ourTower = (game: Game) =>
  game.structs.find((one) => one.kind === 'tower' && one.team === 0 && one.lane === 'mid' && one.tier === 'outer')!;
/** How things stood when the present step began. */
const start = new WeakMap<Game, { x: number; y: number; cs: number; dealt: number; kills: number }>();

/** Whom one blow would finish, or else where the crowd is. */
function preyOf(game: Game, me: Unit): { x: number; y: number } {
  const away = (one: Unit) => Math.hypot(one.x - me.x, one.y - me.y);
  const crowd = game.units.filter((one) => one.kind === 'minion' && one.team === 1 && !one.dead && one.vis[0]);
  crowd.sort((one, other) => away(one) - away(other));
  return crowd.find((one) => one.hp < me.st.ad && away(one) < 1100) ?? crowd[0] ?? { x: 6900, y: 7100 };
}

const steps: readonly Step[] = [
  {
    text: [
      'Добрый вечер, я суфлёр. Щёлкните правой кнопкой по земле: Озмер пойдёт туда.',
      'Good evening, I am the prompter. Right-click on the ground, and Ozmer goes there.',
    ],
    isDone: (game, me) => Math.hypot(me.x - start.get(game)!.x, me.y - start.get(game)!.y) > 260,
  },
  {
    text: [
      'Ходит! Теперь нажмите золотой «+» над первым умением внизу.',
      'He walks! Now press the golden “+” above the first ability below.',
    ],
    isDone: (_, me) => me.ranks[0]! > 0,
  },
  {
    text: [
      'Идите по дороге к нашей башне, к золотой стрелке. Кнопку можно держать.',
      'Follow the road to our tower, to the golden arrow. You may hold the button.',
    ],
    isDone: (game, me) => Math.hypot(me.x - ourTower(game).x, me.y - ourTower(game).y) < 900,
    at: (game) => ourTower(game),
  },
  {
    text: [
      'По стрелке — туда, где толпятся. Лиловые поклонники чужие: щёлкните по такому. Золото платят за последний удар, у кого жёлтая точка — тот готов. Добейте двоих.',
      'Follow the arrow to the crowd. The purple admirers are theirs: click on one. Gold is paid for the last blow, and a yellow dot says who is ripe. Finish two.',
    ],
    isDone: (game, me) => me.cs >= start.get(game)!.cs + 2,
    at: preyOf,
  },
  {
    text: [
      'Любовная записка, она огненная: нажмите Q и щёлкните по толпе. Или Q дважды, если чувства не ждут.',
      'The billet-doux, and it burns: press Q and click on the crowd. Or Q twice, if passion cannot wait.',
    ],
    isDone: (_, me) => me.casts[0]! > 0,
  },
  {
    text: [
      'Браво! Поклонник прислал кошелёк. Тратят его дома: нажмите B и постойте смирно.',
      'Bravo! An admirer has sent a purse. It is spent at home: press B and stand still.',
    ],
    begin: (game, me) => game.giveGold(me, 800, me),
    isDone: (game, me) => game.inShop(me),
  },
  {
    text: [
      'Нажмите P. В строке «Советуем» щёлкните вещь дважды, и она на вас.',
      'Press P. In the row “For you”, click a thing twice, and you wear it.',
    ],
    isDone: (_, me) => me.items.some(Boolean),
  },
  {
    text: [
      'Вам идёт. Теперь выучите «Булавку» (W) и познакомьтесь с тётей Зоей: W по ней, Q по ней, потом бейте. Трёх сотен урона хватит, она поймёт.',
      'It suits you. Now learn the Safety Pin (W) and meet Aunt Zoya: W at her, Q at her, then strike. Three hundred damage will do; she takes the point.',
    ],
    isDone: (game, me) => me.kills > start.get(game)!.kills || me.dealt > start.get(game)!.dealt + 300,
    at: (game) => rival(game),
  },
  {
    text: [
      'Познакомились! Теперь башня Луны. Она бьёт первыми поклонников: к нам вышел председатель фан-клуба, большой, в короне. Идите за ним и бейте башню. Без него — назад!',
      'You have been introduced! Now the Moon’s tower. It shoots at admirers first, and the head of the fan club has come, the big one in the crown. Walk behind him and hit the tower. Without him, step back!',
    ],
    isDone: (game) => theirTower(game).dead,
    at: (game) => theirTower(game),
  },
  {
    text: [
      'Минус башня! Золото всем, вид стал лучше. Нажмите B, купите что-нибудь ещё и возвращайтесь с новым председателем: за ней стоит вторая.',
      'One tower less! Gold for all, and a better view. Press B, buy something more and come back with the next head of the fan club: a second one stands behind it.',
    ],
    isDone: (game) => theirInner(game).dead,
    at: (game) => theirInner(game),
  },
  {
    text: ['Башня упала! Слышите? Соперники голосуют…', 'The tower is down! Do you hear? Your opponents are voting…'],
    isDone: () => false,
  },
];

/** From this step on towers are to fall. */
const towersFrom = 8;

/** An arrow over a place, or at the edge on the side where it lies. */
export function drawArrow(R: Renderer, t: number, goal: { x: number; y: number }): void {
  const [x, y] = R.toScreen(goal.x, goal.y);
  const isIn = x > 20 && x < W - 20 && y > 60 && y < VIEW_H - 10;
  const [atX, atY] = [Math.max(26, Math.min(W - 26, x)), Math.max(120, Math.min(VIEW_H - 26, y - (isIn ? 70 : 0)))];
  const { ctx } = R;
  ctx.save();
  ctx.translate(atX, atY + Math.sin(t * 5) * 5);
  ctx.rotate(isIn ? Math.PI / 2 : Math.atan2(y - atY, x - atX));
  for (const [colour, size] of [
    ['#401c00', 17],
    [GOLD, 13],
  ] as const) {
    ctx.fillStyle = colour;
    ctx.beginPath();
    ctx.moveTo(size, 0);
    ctx.lineTo(-size * 0.7, -size * 0.8);
    ctx.lineTo(-size * 0.3, 0);
    ctx.lineTo(-size * 0.7, size * 0.8);
    ctx.fill();
  }
  ctx.restore();
}

/** The first evening: one lane, a prompter, and two opponents of whom one tries. */
export class Lesson {
  private readonly ui: UI;
  private step = 0;
  private since = 0;
  private hasBegun = false;
  private nextGuest = 0;

  constructor(ui: UI) {
    this.ui = ui;
  }

  seats(): Seat[] {
    const you = this.ui.lang === 'en' ? 'You' : 'Вы';
    return [
      { cid: 'ozmer', team: 0, lane: 'mid', name: you, isPlayer: true, spells: ['flash', 'heal'] },
      { cid: 'vimmet', team: 1, lane: 'mid', name: 'Тётя Зоя', spells: ['ghost', 'heal'] },
      { cid: 'mirabo', team: 1, lane: 'mid', name: 'ПРИМА_98', spells: ['ghost', 'heal'] },
    ];
  }

  update(game: Game, seconds: number): void {
    const { player } = this.ui;
    if (!player || game.winner >= 0) return;
    if (!this.hasBegun) {
      this.hasBegun = true;
      start.set(game, { x: player.x, y: player.y, cs: 0, dealt: 0, kills: 0 });
      // A first evening goes a little easier.
      addStatus(game, player, { type: 'buff', t: 9999, tag: 'debut', stats: { ad: 25 } });
      const tower = theirTower(game);
      tower.hp = tower.maxHp = 1900;
      const inner = theirInner(game);
      inner.hp = inner.maxHp = 2200;
    }
    this.since += seconds;
    const [tries, admires] = game.champs.filter(({ team }) => team === 1);
    // The fan club knows when it is wanted.
    if (this.step >= towersFrom && game.time >= this.nextGuest) {
      this.nextGuest = game.time + 45;
      minion(game, 0, 'mid', 'super', 0, 4200);
    }
    // The second one has found a shop window.
    if (admires?.brain) admires.brain.next = game.time + 5;
    // Aunt Zoya is not to leave before she has been introduced.
    if (tries && !tries.dead && this.step < towersFrom - 1 && tries.hp < tries.maxHp * 0.5)
      game.heal(tries, 2, tries, true);
    const now = steps[this.step]!;
    if (this.step === steps.length - 1 || game.time > 1200) this.finish(game);
    else if (now.isDone(game, player)) this.next(game, player);
  }

  private next(game: Game, player: Unit): void {
    this.step++;
    this.since = 0;
    this.ui.audio.play('feat');
    const { cs, dealt, kills } = player;
    Object.assign(start.get(game)!, { cs, dealt, kills });
    steps[this.step]!.begin?.(game, player);
  }

  /** They give up, each for a reason. */
  private finish(game: Game): void {
    const [tries, admires] = game.champs.filter(({ team }) => team === 1);
    const lines: readonly (readonly [number, Unit | undefined, TextPair])[] = [
      [1, tries, ['Я за. Старалась как могла, деточка.', 'Yes. I did my best, dear.']],
      [3.2, admires, ['За. Меня тут никто не фотографирует.', 'Yes. Nobody photographs me here.']],
    ];
    for (const [at, unit, text] of lines)
      if (unit && this.since >= at && this.since - at < 0.11) {
        game.emit({ type: 'chat', unit, text, isAll: true });
        this.since += 0.11;
      }
    if (this.since < 6) return;
    const heart = game.structs.find(({ kind, team }) => kind === 'nexus' && team === 1)!;
    game.killUnit(heart, this.ui.player);
  }

  /** The same words inside the shop, which covers the prompter. */
  hint({ R }: UI, x: number, y: number): void {
    R.wrap(R.L(steps[this.step]!.text), x, y, 232, { size: 11, color: '#ffb0c8' });
  }

  /** Where the prompter's box begins: it grows with what he has to say. */
  top(R: Renderer): number {
    return VIEW_H - R.wrapHeight(R.L(steps[this.step]!.text), 360, 12) - 60;
  }

  draw({ R, t }: UI, game: Game): void {
    const { player } = this.ui;
    if (!player || game.winner >= 0) return;
    const { text, at } = steps[this.step]!;
    const words = R.L(text);
    const top = this.top(R);
    const height = VIEW_H - top - 36;
    R.panel(8, top, 400, height + 8, { top: '#4a1830', bottom: '#200a18' });
    R.text(`${Math.min(this.step + 1, steps.length)}/${steps.length}`, 396, top + height, {
      align: 'right',
      size: 9,
      color: '#ffb0c0',
    });
    R.wrap(words, 26, top + 24, 360, { size: 12, color: '#fff4e0' });
    const goal = at?.(game, player);
    if (!goal) return;
    drawArrow(R, t, goal);
  }
}
