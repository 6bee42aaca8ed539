/*
 * Turns the state of the game into one screen picture, drawing on a 256-pixel-wide view. The
 * exported painter chooses a screen by mode; the front screen then layers backdrop, ground, boss,
 * enemies, runners, shots and status text, each covering what came before. World positions become
 * screen positions by subtracting one shared scroll value. Backdrops, ground cells and the logo
 * are painted once, on first use, and kept for later frames, so only moving things are drawn
 * afresh. The cartridge label reuses the same pictures without needing a running game.
 */
import { inLanguage } from '../../../../shell/texts.ts';
import type { Brush } from '../../kit/cartridge.ts';
import { paintOver } from '../../kit/over.ts';
import { paintOnce, Sheet } from '../../kit/pictures.ts';
import { disc, fill, repeat, ridge, stars, stroke } from '../../kit/scenery.ts';
import { drawExplosionSprite, type Palette } from '../../kit/sprites.ts';
import { rollStaff } from '../../kit/staff.ts';
import { digits, eachDot, write, writeLines } from '../../kit/write.ts';
import { bossArt, foeArt, heroArt } from './art.ts';
import { weakSpot } from './bosses.ts';
import type { Enemy } from './enemies.ts';
import { fronts, type Land } from './fronts.ts';
import { heightOf, type JungleGuns, type Player, type Shot } from './jungleguns.ts';

/**
 * Case matters in these keys: g is a grey and G a green, r and R are two different reds.
 */
const colours: Palette = {
  k: '#080810',
  s: '#fcb890',
  h: '#e06818',
  r: '#d82800',
  b: '#2858a8',
  t: '#90a838',
  g: '#787c88',
  w: '#fcfcfc',
  l: '#bcc0c8',
  m: '#404858',
  f: '#fc9078',
  R: '#901008',
  Y: '#fcd848',
  G: '#207828',
  L: '#58b838',
  c: '#88e0f0',
};
const hero = new Sheet(heroArt, colours);
/**
 * The second runner shares the hero's drawings, so any pose added to the hero art serves both;
 * only four letters get other colours.
 */
const mate = hero.inColours({ h: '#282020', r: '#3cbcfc', t: '#c0a040', b: '#386028' });
const foes = new Sheet(foeArt, colours);
const bosses = new Sheet(bossArt, colours);
const white = '#fcfcfc';

/** Eight bits know few colours: sky, two of the distance, two of the ground and its dark. */
interface Look {
  sky: string;
  /**
   * The order is fixed, because paintCell unpacks these four by position.
   */
  ground: readonly [top: string, light: string, body: string, dark: string];
  far(brush: Brush): void;
}
/**
 * Matches the size of the backdrop canvas made in backOf, so ridges span its full width and reach
 * down to its lower edge.
 */
const wide = { width: 512, bottom: 224 };
const looks: Record<Land, Look> = {
  jungle: {
    sky: '#081818',
    ground: ['#80d010', '#00a800', '#886830', '#402808'],
    far: (brush) => {
      stars(brush, 2, 40, 512, 60, ['#a4e4fc', '#3c6878']);
      ridge(brush, '#003840', { ...wide, seed: 3, base: 92, height: 30, sharp: true });
      // The remainder shifts each trunk by 0 to 10 pixels off an even 29-pixel spacing: trunk 1
      // stands at 29 + 2 = 31, trunk 2 at 58 + 4 = 62. It looks irregular yet comes out the same
      // on every painting.
      for (let trunk = 0; trunk < 18; trunk++) {
        const x = trunk * 29 + ((trunk * 13) % 11);
        fill(brush, '#004818', x, 84, 6, 140);
        fill(brush, '#007828', x, 84, 1, 140);
        for (const [dx, dy] of [
          [0, 0],
          [-9, 5],
          [10, 4],
          [2, -8],
        ] as const)
          disc(brush, '#005820', x + 3 + dx, 84 + dy, 10, 0.7);
        // The lighter leaves must follow the dark crown discs, which would otherwise hide them.
        for (const [dx, dy] of [
          [-3, -3],
          [7, 2],
        ] as const)
          disc(brush, '#00a030', x + dx, 82 + dy, 5, 0.5);
      }
    },
  },
  falls: {
    sky: '#000c38',
    ground: ['#a8e0fc', '#6888b8', '#4c5878', '#202840'],
    far: (brush) => {
      for (let x = 0; x < 512; x += 64) {
        fill(brush, '#1c2c58', x, 30, 34, 200);
        for (let y = 36; y < 224; y += 11) fill(brush, '#30488c', x + ((y * 3) % 17), y, 15, 3);
        // Stepping by 3 makes stream alternately even and odd, which is what alternates the two
        // blues. Ten streams, two pixels wide with a one-pixel gap, fit the space between a
        // 34-pixel rock and the next one.
        for (let stream = 0; stream < 30; stream += 3)
          fill(brush, stream % 2 ? '#3cbcfc' : '#a4e4fc', x + 34 + stream, 30 + ((stream * 7) % 9), 2, 200);
      }
      // Drawn last so that it covers the upper ends of the rocks and streams, which begin at 30 or
      // a little below.
      fill(brush, '#0c1c48', 0, 24, 512, 8);
    },
  },
  rails: {
    sky: '#381010',
    ground: ['#fca044', '#a85020', '#784020', '#341408'],
    far: (brush) => {
      disc(brush, '#f85800', 200, 90, 30);
      disc(brush, '#fca044', 200, 90, 25);
      ridge(brush, '#601810', { ...wide, seed: 8, base: 112, height: 26 });
      ridge(brush, '#280808', { ...wide, seed: 5, base: 150, height: 12 });
      for (let x = 0; x < 512; x += 48) {
        fill(brush, '#180404', x, 96, 3, 120);
        fill(brush, '#180404', x - 8, 104, 19, 2);
        // The wire runs from this crossbar to x + 40, exactly where the crossbar of the next pole,
        // 48 further on, begins.
        stroke(brush, '#180404', x + 9, 105, x + 40, 105);
      }
    },
  },
  snow: {
    sky: '#182048',
    ground: ['#fcfcfc', '#b8c8e0', '#6878a0', '#303858'],
    far: (brush) => {
      ridge(brush, '#485888', { ...wide, seed: 12, base: 96, height: 44, sharp: true, light: '#fcfcfc' });
      for (let x = 10; x < 512; x += 38) {
        // Each fir is built row by row in tiers of 12 that widen and then snap back, the first
        // three rows of a tier being snow. Row 11 is 27 wide from x - 3, and row 12 is 5 wide from
        // x + 8; both centre on x + 10.
        for (let row = 0; row < 44; row++)
          fill(
            brush,
            row % 12 < 3 ? '#a8b8d8' : '#284858',
            x + 10 - Math.floor((row % 12) + row / 5),
            128 + row,
            Math.floor((row % 12) * 2 + row / 2.5) + 1,
            1,
          );
      }
      // Starts right under the last fir row, 128 + 43 = 171.
      fill(brush, '#7888b8', 0, 172, 512, 60);
    },
  },
  works: {
    sky: '#080808',
    ground: ['#58f898', '#7c8088', '#585c68', '#282c38'],
    far: (brush) => {
      for (let x = 0; x < 512; x += 64) {
        fill(brush, '#181c28', x + 2, 40, 60, 190);
        fill(brush, '#282c40', x + 2, 40, 60, 2);
        fill(brush, '#101418', x + 16, 62, 26, 66);
        fill(brush, '#007848', x + 18, 64, 22, 62);
        // The level differs from tank to tank while the bottom stays put: what is added to y is
        // taken off the height, so 70 + 54, 79 + 45 and 88 + 36 all end at 124.
        fill(brush, '#00a860', x + 20, 70 + ((x / 64) % 3) * 9, 18, 54 - ((x / 64) % 3) * 9);
        for (let bubble = 0; bubble < 5; bubble++)
          fill(brush, '#58f898', x + 21 + ((bubble * 7) % 15), 80 + bubble * 8, 2, 2);
        fill(brush, '#e04020', x + 50, 70, 4, 3);
      }
      for (const y of [20, 30]) fill(brush, '#404860', 0, y, 512, 5);
    },
  },
  lair: {
    sky: '#180008',
    ground: ['#f87878', '#b02030', '#780818', '#300008'],
    far: (brush) => {
      for (let rib = 0; rib < 12; rib++) {
        for (let row = 0; row < 170; row++) {
          // The sine bends each rib by up to 17 pixels either way, so it has to be laid down one
          // row at a time.
          const x = rib * 43 + Math.round(Math.sin(row / 46) * 17);
          fill(brush, '#48040c', x, 24 + row, 12, 1);
          fill(brush, '#780c18', x, 24 + row, 2, 1);
        }
      }
      // Multiplying and taking remainders scatters the cells without random numbers; radii run
      // from 3 to 7.
      for (let cell = 0; cell < 40; cell++)
        disc(brush, cell % 2 ? '#30000c' : '#580814', (cell * 71) % 512, 40 + ((cell * 37) % 140), 3 + (cell % 5));
    },
  },
};

/**
 * Nothing empties this map, so a backdrop may depend on its land alone; anything that varies by
 * frame has to be drawn elsewhere.
 */
const backs = new Map<Land, OffscreenCanvas>();
function backOf(land: Land): OffscreenCanvas {
  let back = backs.get(land);
  if (!back) {
    back = paintOnce(512, 224, (brush) => {
      fill(brush, looks[land].sky, 0, 0, 512, 224);
      looks[land].far(brush);
    });
    backs.set(land, back);
  }
  return back;
}

const cellPictures = new Map<string, OffscreenCanvas>();
/**
 * The key holds everything paintCell depends on, for example "#jungletrue". A new input to the
 * cell's look must join the key, or the first picture painted would be reused for all its
 * variants.
 */
function cellPicture(letter: string, land: Land, isTop: boolean): OffscreenCanvas {
  const key = `${letter}${land}${isTop}`;
  let picture = cellPictures.get(key);
  if (!picture) cellPictures.set(key, (picture = paintOnce(16, 16, (brush) => paintCell(brush, letter, land, isTop))));
  return picture;
}

/**
 * Paints one 16 by 16 cell in the land's ground colours. The letter '=' gives a thin platform;
 * other letters give stonework, with a fringe on top when the cell is exposed.
 */
function paintCell(brush: Brush, letter: string, land: Land, isTop: boolean): void {
  const [top, light, body, dark] = looks[land].ground;
  // A platform fills just the upper 12 rows, leaving the lowest four unpainted. It returns before
  // isTop is looked at, so both cached variants look alike.
  if (letter === '=') {
    fill(brush, dark, 0, 0, 16, 12);
    fill(brush, body, 0, 2, 16, 7);
    for (const x of [1, 9]) fill(brush, light, x, 5, 5, 3);
    fill(brush, top, 0, 0, 16, 3);
    for (let x = 0; x < 16; x += 4) fill(brush, top, x, 3, 2, 2);
    return;
  }
  fill(brush, body, 0, 0, 16, 16);
  // Two courses of stones with staggered joints. Each stone is painted dark, then light one pixel
  // smaller, then body inside that, leaving a light edge at the upper left and a dark one at the
  // lower right.
  for (const [x, y, width] of [
    [0, 0, 7],
    [8, 0, 8],
    [0, 8, 3],
    [4, 8, 8],
    [13, 8, 3],
  ] as const) {
    fill(brush, dark, x, y, width, 7);
    fill(brush, light, x, y, width - 1, 6);
    fill(brush, body, x + 1, y + 1, width - 2, 5);
  }
  if (!isTop) return;
  fill(brush, top, 0, 0, 16, 3);
  // The blades hang 1, 4, 3, 2, 1 and 4 pixels below the top strip, at x = 0, 3, 6, 9, 12 and 15.
  for (let x = 0; x < 16; x += 3) fill(brush, top, x, 3, 1, 1 + (x % 4));
}

/**
 * Entry point for a frame. Modes without a screen of their own, such as play, dying, pause, over
 * and clear, are drawn as the front.
 */
export function paintJungleguns(context: Brush, game: JungleGuns): void {
  const screens = { title: paintTitle, briefing: paintBriefing, ending: paintEnding };
  // The cast only satisfies the compiler: for other modes the lookup gives undefined, which is why
  // the result is tested before the call.
  const other = screens[game.mode as 'title'];
  if (other) other(context, game);
  else paintFront(context, game);
}

function paintFront(context: Brush, game: JungleGuns): void {
  const { land } = fronts[game.stage]!;
  // Rounded once and handed to every painter below, so ground, figures and shots shift by the same
  // whole pixels and do not jitter against each other.
  const scroll = Math.round(game.scrollX);
  // Half the scroll makes the distance pass at half the speed of the ground.
  repeat(context, backOf(land), scroll / 2, 0, 256);
  const first = Math.floor(scroll / 16);
  game.tiles.forEach((row, r) => {
    // Seventeen columns are needed because a scrolled view cuts cells at both edges. At scroll 40
    // the first column is 2, drawn at -8, and the last is 18, drawn at 248. Columns outside the
    // row count as '.', which draws nothing.
    for (let c = first; c <= first + 16; c++) {
      const letter = row[c] ?? '.';
      // A cell is a top when the one above holds a different letter, so a '#' under an 'X' also
      // gets a fringe. In row 0 the lookup above gives undefined, which makes those cells tops
      // too.
      if ('#X='.includes(letter))
        context.drawImage(
          cellPicture(letter, land, game.tiles[r - 1]?.[c] !== letter),
          c * 16 - scroll,
          r * 16 + game.top,
        );
    }
  });
  paintBoss(context, game, scroll);
  for (const enemy of game.enemies) paintEnemy(context, game, enemy, scroll);
  for (const { x, y, open, weapon, timer } of game.capsules) {
    if (open) foes.draw(context, weapon as 'S', x - scroll, y);
    else foes.draw(context, timer & 8 ? 'capsule0' : 'capsule1', x - scroll, y);
  }
  // The partner goes first, so the main player stays visible where the two overlap.
  if (game.mate) paintRunner(context, game, game.mate, scroll);
  paintRunner(context, game, game.player, scroll);
  for (const shot of game.bullets) paintShot(context, game, shot, scroll);
  // An effect with a negative timer is still waiting and is not drawn; one without a timer counts
  // as 0.
  for (const { x, y, timer = 0 } of game.fx) if (timer >= 0) drawExplosionSprite(context, x - scroll, y, timer);
  if (game.escape > 0 || game.mode === 'clear') {
    // Once the front is cleared the helicopter holds its height up to timer 60, then climbs a
    // pixel per count: at 90 its height is 40 - 30 = 10.
    const rise = game.mode === 'clear' ? Math.max(0, game.timer - 60) : 0;
    paintHelicopter(context, game.width - 52 - scroll, 40 - rise, game.frame);
  }
  paintTop(context, game);
}

/**
 * Draws the stage's boss unless it is dead or still beyond the right edge, and marks its weak spot
 * once it is badly hurt.
 */
function paintBoss(context: Brush, game: JungleGuns, scroll: number): void {
  const { boss, stage } = game;
  if (boss.health <= 0 || boss.x - scroll > 260) return;
  // Below half health the spot lights up for 3 frames out of every 16.
  const flashes = boss.health < boss.maxHealth / 2 && game.frame % 16 < 3;
  // Bosses of stages 0, 2 and 4 stand still; the others bob by up to two pixels. The sway is added
  // to the picture and the flash alike but not stored in the boss, so its position in the game is
  // unaffected.
  const sway = stage === 0 || stage === 2 || stage === 4 ? 0 : Math.round(Math.sin(game.frame / 20) * 2);
  bosses.draw(context, `boss${stage}` as 'boss0', boss.x - 4 - scroll, boss.y - 4 + sway);
  if (!flashes) return;
  const { x, y, width } = weakSpot(stage, boss);
  disc(context, white, x + width / 2 - scroll, y + width / 2 + sway, 6);
}

/**
 * Figures that stand are placed by a point 8 right of and 25 below the enemy's position; the drone
 * is drawn from its own corner instead.
 */
function paintEnemy(context: Brush, game: JungleGuns, enemy: Enemy, scroll: number): void {
  const [x, y] = [enemy.x + 8 - scroll, enemy.y + 25];
  const isLeft = game.player.x < enemy.x;
  if (enemy.kind === 'turret') {
    const angle = Math.atan2(game.player.y - enemy.y, game.player.x - enemy.x);
    // Turns the angle into one of eight directions. The angle divided by an eighth of a turn
    // rounds to -4 to 4, and adding 12 keeps it positive before the remainder. A player to the
    // left gives 0, above 2, to the right 4 and below 6; both ends of the range, -4 and 4, land on
    // 0.
    const eighth = ((Math.round(angle / 0.785) + 12) % 8) as 0;
    // Directions for which the sheet has no drawing fall back to turret0.
    foes.stand(context, foes.has(`turret${eighth}`) ? (`turret${eighth}` as 'turret0') : 'turret0', x, y);
  } else if (enemy.kind === 'mortar') foes.stand(context, 'mortar', x, y, !isLeft);
  else if (enemy.kind === 'drone')
    foes.draw(context, game.frame & 2 ? 'drone0' : 'drone1', enemy.x - 2 - scroll, enemy.y - 2, !isLeft);
  else {
    // The step changes every 8 counts and cycles through four pictures: timer 20 gives guard2. The
    // mortar and drone above pass the opposite left-right flag from the guard.
    const pose = enemy.vx === 0 ? 'guard' : (`guard${(enemy.timer >> 3) & 3}` as 'guard0');
    foes.stand(context, pose, x + (isLeft ? -3 : 3), y, isLeft);
  }
}

/**
 * Picks the drawing by priority: dying, rolling, lying, then aiming. The names are assembled from
 * parts, so the art must contain every stand and run combination formed here. Running with pace 20
 * and aiming diagonally up gives run2High.
 */
function poseOf(player: Player, game: JungleGuns): keyof typeof heroArt {
  // Only the main player takes the dying poses; the partner carries on with its usual one.
  if (game.mode === 'dying' && player === game.player) return game.timer > 40 ? 'prone' : 'ball1';
  if (player.rolls) return `ball${(game.frame >> 2) & 3}` as 'ball0';
  if (!player.upright) return 'prone';
  // Upward aim distinguishes straight up from diagonal, while downward aim is Low whatever aimX
  // is.
  const aim = player.aimY < 0 ? (player.aimX === 0 ? 'Up' : 'High') : player.aimY > 0 ? 'Low' : 'Ahead';
  return player.vx === 0 ? `stand${aim}` : (`run${Math.floor(player.pace / 8) % 4}${aim}` as 'run0Up');
}

function paintRunner(context: Brush, game: JungleGuns, player: Player, scroll: number): void {
  // Blinks an invulnerable runner by skipping remainders 4 and 5, two counts in six. Outside play
  // the runner is shown steadily.
  if (player.invulnerable % 6 > 3 && game.mode === 'play') return;
  const pose = poseOf(player, game);
  const isBall = pose.startsWith('ball');
  // Feet are found from the runner's current height, so lying and standing share one ground line;
  // the ball is lifted 4 pixels.
  const feet = player.y + heightOf(player) + 1 - (isBall ? 4 : 0);
  const look = player === game.player ? hero : mate;
  look.stand(context, pose, player.x + 7 + (isBall ? 0 : player.dir * 3) - scroll, feet, player.dir < 0);
}

/**
 * Each kind has its own shape; kinds not singled out end in the last branch as plain dots.
 */
function paintShot(context: Brush, game: JungleGuns, { kind, x, y, vx, vy, timer }: Shot, scroll: number): void {
  const [left, top] = [Math.round(x) - scroll, Math.round(y)];
  if (kind === 'L') {
    // Five squares trail backwards along the flight path, 0.6 of a step apart: with vx 5 they sit
    // 0, 3, 6, 9 and 12 pixels behind the tip.
    for (let part = 0; part < 5; part++)
      fill(
        context,
        part % 2 ? '#3cbcfc' : white,
        Math.round(left - vx * part * 0.6),
        Math.round(top - vy * part * 0.6) - 1,
        3,
        3,
      );
  } else if (kind === 'F') {
    // The flame circles its true position at a radius of 5, making a turn in about 19 counts, so
    // the picture is off-centre from the shot's own x and y.
    const angle = timer / 3;
    disc(context, '#f85800', left + Math.cos(angle) * 5, top + Math.sin(angle) * 5, 4);
    disc(context, '#fcd848', left + Math.cos(angle) * 5, top + Math.sin(angle) * 5, 2);
  } else if (kind === 'roll') {
    disc(context, '#787c88', left, top, 7);
    disc(context, '#404858', left, top, 4);
    fill(context, white, Math.round(left + Math.cos(timer / 4) * 4), Math.round(top + Math.sin(timer / 4) * 4), 2, 2);
  } else if (kind === 'seed') {
    disc(context, '#58b838', left, top, 3);
    fill(context, white, left - 1, top - 2, 1, 1);
  } else {
    disc(
      context,
      kind === 'ball' ? (game.frame & 4 ? '#f83800' : '#fcfcfc') : kind === 'S' ? '#f83800' : white,
      left,
      top,
      kind === 'M' ? 1 : 2,
    );
  }
}

/**
 * Shared by the front and the ending. It bobs by up to 3 pixels around the given height, and x is
 * the middle of the cabin glass, not a left edge.
 */
function paintHelicopter(context: Brush, x: number, height: number, frame: number): void {
  const y = Math.round(height + Math.sin(frame / 14) * 3);
  if (x > 280) return;
  fill(context, '#585c68', x + 6, y + 26, 1, 70);
  disc(context, '#005820', x + 8, y + 14, 16, 0.7);
  fill(context, '#005820', x + 18, y + 9, 30, 5);
  fill(context, '#005820', x + 44, y + 2, 5, 12);
  disc(context, '#a4e4fc', x, y + 12, 6, 0.8);
  fill(context, '#080810', x + 7, y, 2, 6);
  // The rotor alternates between 60 and 24 pixels wide every two frames, which reads as spinning.
  const blade = frame & 2 ? 30 : 12;
  fill(context, white, x + 8 - blade, y - 1, blade * 2, 2);
}

/**
 * Called last by paintFront, so scores and messages lie over the scene.
 */
function paintTop(context: Brush, game: JungleGuns): void {
  const style = { shadow: '#000' };
  write(context, digits(game.score, 6), 12, 10, white, style);
  // At most six marks are drawn, ending at x 135, just short of the count at 140. Eight lives show
  // six marks and +2.
  for (let life = 0; life < Math.min(6, game.lives); life++) {
    fill(context, '#d82800', 84 + life * 9, 11, 6, 2);
    fill(context, '#3cbcfc', 84 + life * 9, 13, 6, 5);
  }
  if (game.lives > 6) write(context, `+${game.lives - 6}`, 140, 10, white, style);
  write(context, `GUN ${game.weapon}`, 200, 10, '#fcd848', style);
  const centred = { align: 'centre', edge: '#000' } as const;
  // Rounding up keeps the countdown at 1 or more while time remains: 61 shows 2, and 60 down to 1
  // shows 1.
  if (game.escape > 0)
    write(
      context,
      `${inLanguage(['БЕГИ', 'RUN'])} ${Math.ceil(game.escape / 60)}`,
      128,
      26,
      game.frame & 16 ? '#f83800' : white,
      centred,
    );
  if (game.mode === 'pause') write(context, 'PAUSE', 128, 100, white, centred);
  if (game.mode === 'over') paintOver(context, 84, game.credits, game.timer);
  if (game.mode === 'clear')
    write(context, inLanguage(['ФРОНТ ПРОЙДЕН', 'FRONT CLEARED']), 128, 80, '#fcd848', centred);
}

// ── Other screens ──

let logoPicture: OffscreenCanvas | undefined;
function logo(): OffscreenCanvas {
  logoPicture ??= paintOnce(248, 96, (brush) => {
    // Each dot of a letter becomes a block size wide and 6 high. The dot's row picks its tone, so
    // a word needs one tone for each of the seven rows.
    const letters = (word: string, x: number, y: number, size: number, tones: readonly string[]) => {
      // All shadows are laid before any letter block; in a single pass, a shadow could fall over a
      // neighbouring block already painted.
      eachDot(word, (dx, dy) => fill(brush, '#401000', x + dx * size + 2, y + dy * 6 + 2, size, 6));
      eachDot(word, (dx, dy) => fill(brush, tones[dy]!, x + dx * size, y + dy * 6, size, 6));
    };
    letters('JUNGLE', 6, 0, 5, ['#e0f890', '#b8f818', '#80d010', '#58b000', '#389000', '#207000', '#105000']);
    letters('GUNS', 60, 48, 5, ['#fcfcfc', '#fce0a8', '#fca044', '#f87020', '#e04810', '#b82800', '#801000']);
    for (const x of [20, 214]) {
      disc(brush, '#801000', x, 68, 10);
      disc(brush, '#fcd848', x, 68, 7);
      disc(brush, '#fcfcfc', x, 68, 3);
    }
  });
  return logoPicture;
}

/**
 * Needs only the frame count and the chosen number of players; the backdrop drifts by a third of a
 * pixel per frame.
 */
function paintTitle(context: Brush, game: JungleGuns): void {
  repeat(context, backOf('jungle'), game.frame / 3, 0, 256);
  for (let x = 0; x < 256; x += 16)
    for (const y of [192, 208]) context.drawImage(cellPicture('#', 'jungle', y === 192), x, y);
  // The logo slides in from the right at 6 pixels a frame: frame 42 leaves 4 to go, frame 43 gives
  // 0. The menu appears only then.
  const slide = Math.max(0, 256 - game.frame * 6);
  context.drawImage(logo(), 4 + slide, 20);
  hero.stand(context, 'standHigh', 90, 193);
  foes.stand(context, 'guard', 176, 193, true);
  if (slide === 0) {
    ['1 PLAYER', '2 PLAYERS'].forEach((text, row) => {
      const isChosen = game.players === row + 1;
      write(context, text, 96, 130 + row * 13, isChosen ? '#fcd848' : white, { shadow: '#000' });
      // The pointer blinks, 16 frames on and 16 off.
      if (isChosen && game.frame & 16) write(context, '>', 84, 130 + row * 13, white, { shadow: '#000' });
    });
  }
  write(context, '© 1990 REDFANG', 128, 212, '#fcd848', { align: 'centre', shadow: '#000' });
}

/**
 * Indexed by stage, so the entries must keep the order of fronts and cover each one. Every pair
 * holds Russian first, then English, as the other inLanguage calls here do, with line breaks set
 * by hand.
 */
const orders: readonly (readonly [string, string])[] = [
  [
    'САДОВНИКИ ОСТРОВА ОДИЧАЛИ\nИ ВЫРАСТИЛИ ИЗГОРОДЬ.\nОНА СМОТРИТ. В ГЛАЗ ЕЁ.',
    'THE GARDENERS OF THE ISLAND\nWENT WILD AND GREW A HEDGE.\nIT LOOKS AT YOU. AIM THERE.',
  ],
  [
    'ЗА ВОДОПАДОМ ЦВЕТЁТ\nТО, ЧТО ОНИ ПОЛИВАЮТ.\nНЕ НЮХАТЬ.',
    'BEHIND THE FALLS BLOOMS\nWHAT THEY WATER.\nDO NOT SMELL IT.',
  ],
  [
    'УЗКОКОЛЕЙКА ВОЗИТ УДОБРЕНИЕ.\nПОЕЗД НЕ ПО РАСПИСАНИЮ.\nРАЗБЕЙ ФАРУ.',
    'THE NARROW GAUGE CARRIES\nFERTILISER. THE TRAIN IS LATE.\nBREAK ITS LAMP.',
  ],
  [
    'НА СКЛАДЕ МИНУС СОРОК\nИ ПАУК НА БАТАРЕЙКАХ.\nБАТАРЕЙКИ СВЕЖИЕ.',
    'FORTY BELOW IN THE DEPOT,\nAND A SPIDER ON BATTERIES.\nFRESH ONES.',
  ],
  ['В ЛАБОРАТОРИИ ДУМАЕТ БАНКА.\nПЕРЕДУМАЙ ЕЁ.', 'IN THE LABORATORY A JAR\nIS THINKING.\nCHANGE ITS MIND.'],
  [
    'СЕРДЦЕ ОСТРОВА БЬЁТСЯ РЕДКО.\nКОГДА ОНО ЗАМОЛЧИТ,\nБУДЕТ СОРОК СЕКУНД.',
    'THE HEART OF THE ISLAND\nBEATS SLOWLY. WHEN IT STOPS,\nTHERE ARE FORTY SECONDS.',
  ],
];

function paintBriefing(context: Brush, game: JungleGuns): void {
  fill(context, '#000', 0, 0, 256, 224);
  write(context, `FRONT ${game.stage + 1}`, 128, 50, '#f83800', { align: 'centre' });
  write(context, inLanguage(fronts[game.stage]!.name), 128, 68, white, { align: 'centre' });
  // The orders are typed out one character per timer count, line breaks included; past the end of
  // the text, slice simply returns it whole.
  writeLines(context, inLanguage(orders[game.stage]!).slice(0, game.timer), 128, 100, '#58d854', { align: 'centre' });
  hero.stand(context, 'standAhead', 128, 180);
}

/**
 * Paints the sunset scene, then either the rolling credits or the closing words with the score.
 */
function paintEnding(context: Brush, game: JungleGuns): void {
  fill(context, '#3c1c10', 0, 0, 256, 224);
  disc(context, '#f87020', 128, 140, 46);
  disc(context, '#fcd848', 128, 140, 40);
  // The sea is painted after the sun and hides its lower half.
  fill(context, '#1858a8', 0, 140, 256, 90);
  for (let row = 0; row < 12; row++)
    fill(context, row % 2 ? '#fca044' : '#3cbcfc', 100 - row * 4 + ((row * 17) % 20), 144 + row * 6, 40 + row * 4, 1);
  for (let row = 0; row < 16; row++) fill(context, '#102818', 30 - row, 126 + row, 30 + row * 3, 1);
  // Flies left from 208 and stops at 38, once timer × 0.6 reaches 170, at about 284 counts.
  paintHelicopter(context, 208 - Math.min(170, game.timer * 0.6), 40, game.frame);
  const text = inLanguage([
    'ОСТРОВ ОПЯТЬ ПРОСТО ОСТРОВ.\n\nРЫСЬ ПРОСИТ ОТПУСК\nИ ОДИН КАКТУС В ГОРШКЕ.',
    'THE ISLAND IS JUST AN ISLAND\nAGAIN. LYNX ASKS FOR LEAVE,\nAND A CACTUS IN A POT.',
  ]);
  // A true result means the staff roll has taken over the screen, so the text and score are left
  // out.
  if (rollStaff(context, game.id, game.timer)) return;
  writeLines(
    context,
    text.slice(0, Math.floor(game.timer / 3)),
    128,
    180,
    white,
    { align: 'centre', edge: '#102040' },
    10,
  );
  write(context, `SCORE ${digits(game.score, 6)}`, 128, 14, '#fcd848', { align: 'centre' });
}

/**
 * Composes a small label from a piece of the jungle backdrop shrunk to half size, 80 by 54 into 40
 * by 27, then ground, hero and turret on top.
 */
export function paintLabel(context: Brush): void {
  context.drawImage(backOf('jungle'), 20, 70, 80, 54, 0, 0, 40, 27);
  for (let x = 0; x < 40; x += 16) context.drawImage(cellPicture('#', 'jungle', true), x, 22);
  hero.stand(context, 'run0High', 12, 23);
  foes.draw(context, 'turret1', 18, 2);
}
