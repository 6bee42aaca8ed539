/*
 * Furnishes a room where three balls have to be thrown into three pockets on the walls, and keeps
 * the score. The list of pockets serves both the builder, which hangs up their boxes and signs,
 * and a hook that looks for thrown balls near them on each tick. Hook and script meet in the flag
 * `potted`: the hook raises it, and the script waits for it before it sends in enemies or opens
 * the way out.
 */
import type { Game } from '../../rules/game.ts';
import { dist, vec } from '../../rules/math.ts';
import type { Legend } from '../../rules/records.ts';
import { type Build, dispensers, goal, hint, inArea, m, say } from '../util.ts';

/**
 * The two letters share no `room`, so a wall goes up where they meet, as high as the taller one
 * asks: 5.4 + 0.38 = 5.78 m.
 */
export const letters: Readonly<Record<string, Partial<Legend>>> = {
  b: { t: 'carpet', w: 'dominion_wall', c: 5.4, ct: 'dominion', walled: true },
  x: { t: 'metal', w: 'dominion_wall', c: 3.4, ct: 'dominion', walled: true },
};
/** Where each pocket is, and from where the bot sees it. */
export const pockets = [
  { x: m(30.5), y: 1.5, z: m(18.94), side: 's' },
  { x: m(28.06), y: 2.9, z: m(16.5), side: 'w' },
  { x: m(33.94), y: 1.5, z: m(17.6), side: 'e' },
] as const;
/**
 * In metres, as `dispensers` expects. Neither has a `y`, so the floor under them is asked of the
 * game's world.
 */
const spots = [
  { x: m(29.4), z: m(15.6) },
  { x: m(32.6), z: m(18.4) },
];

/** The Concord plays billiards, too. Its balls bounce, its pockets hang on the walls, and it is always your turn. */
export function billiards(b: Build): void {
  const blue = { col: [0.45, 0.7, 1] as const };
  // The table is two blocks in one place: the cloth is 0.4 m smaller each way and 4 cm higher,
  // which leaves a wooden rim 0.2 m wide. The door has `use: false` and waits for the script.
  b.gap(33, 15, 'n', { at: 2, wide: 2.4 })
    .lamp(30, 16, 5, blue)
    .lamp(32.4, 18, 5, blue)
    .unlisted(32, 15, 'n', 2.4)
    .sign('КОМНАТА РАДОСТИ СОТРУДНИКОВ', 30.4, 15, 'n', { y: 3.6, w: 5, h: 0.7 })
    .block(31, 17, 7, 3.6, 0.8, 'wood_dark')
    .block(31, 17, 6.6, 3.2, 0.84, 'grass')
    .prop('stool', 29, 18.3)
    .prop('chair', 33.4, 16.4, { yaw: -1.57 })
    .prop('tv', 28.5, 18.6, { yaw: 2.4 })
    .charger('health', 29.4, 18, 's')
    .charger('suit', 32.4, 18, 's')
    .prop('books', 33.5, 15.4, {
      text: [
        ['Памятка отдыхающему.', 'Notes for those at leisure.'],
        [
          '1. Радость обязательна. 2. Шар ничей, пока летит.',
          "1. Joy is compulsory. 2. A ball is nobody's while it flies.",
        ],
        [
          '3. Кто отдохнул, тот улыбается. Кто не улыбается, отдыхает ещё.',
          '3. The rested smile. Those who do not smile rest again.',
        ],
      ],
    })
    .npc('soldier', 29, 16.4, { dropGroup: 'players' })
    .npc('soldier', 30, 18.3, { dropGroup: 'players' })
    .npc('soldier', 33.2, 17.8, { dropGroup: 'referees' })
    .npc('patrolhelm', 28.8, 17.6, { dropGroup: 'referees' })
    .npc('patrolhelm', 29.6, 15.8, { dropGroup: 'referees' })
    .door(28, 18, 'w', { tag: 'billiards', type: 'slide', locked: true, use: false, at: 2 })
    .lamp(27.5, 18.5, 3, { reach: 8 });
  for (const { x, y, z, side } of pockets) {
    // Half sizes: a pocket is 1.6 m along its wall and 0.24 m across it.
    const [hx, hz] = side === 's' ? [0.8, 0.12] : [0.12, 0.8];
    b.box(x - hx, y - 0.8, z - hz, x + hx, y + 0.8, z + hz, 'synth_dark');
    // Pushed by hand because `sign` would snap it to the edge of a cell. An offset of 0.14 m puts
    // it 2 cm in front of the box, whose face is 0.12 m from the centre, and the yaw turns it into
    // the room.
    b.def.signs.push({
      text: 'ЛУЗА',
      bg: '#2f9dff',
      fg: '#ffffff',
      x: x - (side === 'e' ? 0.14 : side === 'w' ? -0.14 : 0),
      y,
      z: z - (side === 's' ? 0.14 : 0),
      yaw: { s: Math.PI, w: Math.PI / 2, e: -Math.PI / 2 }[side],
      w: 1.3,
      h: 1.1,
      glow: true,
    });
  }

  // The second and third rounds wait for a ball and a beaten group together, so potting quickly
  // does not skip the fight.
  b.script('billiards', inArea(28, 15, 34, 19), [
    ['save'],
    ['music', 'lift'],
    goal('Три шара в три лузы на стенах', 'Three balls into the three pockets on the walls'),
    say(
      'concord',
      'Вы в комнате радости! Загоните три шара, и мы порадуемся за вас.',
      'You are in the Joy Room! Pot three balls, and we shall be happy for you.',
      5,
    ),
    hint(
      'Синий захват ловит шар и бросает его. Лузы светятся.',
      'The blue grip catches a ball and throws it. The pockets glow.',
      5,
    ),
    ['until', ['flag', 'potted', 1]],
    say('concord', 'Первый! Сотрудники идут вас поздравить.', 'One! Our staff are coming to congratulate you.', 3.2),
    ['group', 'players'],
    ['hunt', 'players'],
    ['until', ['all', ['flag', 'potted', 2], ['clear', 'players']]],
    say('concord', 'Второй! Поздравляющих уже меньше.', 'Two! There are fewer to congratulate you now.', 3.2),
    ['group', 'referees'],
    ['hunt', 'referees'],
    ['until', ['all', ['flag', 'potted', 3], ['clear', 'referees']]],
    ['open', 'billiards'],
    ['save'],
    say('concord', 'Вы отдохнули. Спасибо. Пожалуйста, хватит.', 'You are rested. Thank you. Please stop.', 3),
    goal('К реактору', 'To the reactor'),
  ])
    .script('leave', inArea(27, 18, 28, 19), [['next']])
    .hook(pot);
}

/**
 * Runs on every tick through `hook`, supplies balls and scores the thrown ones.
 */
function pot(game: Game, dt: number): void {
  // Nothing happens while the player is above row 15, and once three are in, no further balls are
  // supplied either.
  if (game.player.pos.z < m(15) || game.flag('potted') >= 3) return;
  dispensers(game, dt, spots);
  for (const [index, pocket] of pockets.entries()) {
    // A pocket counts once; another ball in the same one is ignored.
    if (game.flag(`pocket${index}`)) continue;
    // The ball must have been thrown and let go: one carried up to the wall by hand does not
    // score. It has to come within 1.15 m of a point 0.2 m below the pocket's centre.
    const ball = game.props.find(
      ({ type, dead, held, thrownBy, pos }) =>
        type === 'dominion_ball' &&
        !dead &&
        !held &&
        thrownBy &&
        dist(pos, vec(pocket.x, pocket.y - 0.2, pocket.z)) < 1.15,
    );
    if (!ball) continue;
    // Marked before the loop reaches the next pocket, so one ball cannot fill two. `dispensers`
    // stops counting it as well, which makes room for a new one.
    ball.dead = true;
    game.flags[`pocket${index}`] = 1;
    game.flags.potted = game.flag('potted') + 1;
    game.fx.sparks(ball.pos, 24, [0.6, 0.8, 1]);
    game.addDynLight(ball.pos, [0.5, 0.8, 1], 12, 0.6);
    game.sound('ball_explode', ball.pos);
    game.sound('ding', ball.pos);
  }
}
