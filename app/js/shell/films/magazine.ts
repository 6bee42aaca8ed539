/** Short films of games, drawn frame by frame: a painter takes the time and a picture of 160 × 100 pixels. */
export const filmSize = { width: 160, height: 100 };

/**
 * A film has no state of its own: `paint` must give the whole frame for the `seconds` it gets. The
 * gallery depends on this when it asks for one moment without playing what comes before.
 */
export interface Clip {
  src: string;
  title: string;
  about: string;
  seconds: number;
  /**
   * A caption has a start, in seconds, but no end. The lists here begin at 0 and rise.
   */
  captions: readonly [from: number, text: string][];
  paint(context: CanvasRenderingContext2D, seconds: number): void;
}

type Colour = readonly [red: number, green: number, blue: number];

/**
 * Each character is one dot, and a full stop leaves the background visible. Rows of one cut-out
 * must be equally long, since each row is centred by its own length.
 */
const skull = `
..#####..
.#######.
#########
#..###..#
#..###..#
####.####
.#######.
.#.#.#.#.`;
const saurian = `
................######....
...............########...
..............###w######..
..............##########o.
..............#######oooo.
..............######t.t.t.
..............#####.......
#............######oooot..
##..........########......
.##........#o#######......
..###.....##o########.....
...####.##o###bbb###.##...
....#######o##bbbb##..#t..
.....#####o###bbbb#.......
......########bbb##.......
.......######.####........
........####...###........
........###.....##........
........##......##........
.......###t....###t.......`;
const fern = `
..#.......#.......#..
.##..#....#....#..##.
##..##...###...##..##
#..##.#.#.#.#.#.##..#
..##.##.#.#.#.##.##..
.##.##.##.#.##.##.##.
##.##.##..#..##.##.##
#.##.##..###..##.##.#
.##.##.##.#.##.##.##.
##..#.##..#..##.#..##
#....##..###..##....#
....##.##.#.##.##....
......##..#..##......
.........###.........
..........#..........`;
/** What the letters of a cut-out stand for, beside its own colour. */
const inks: Record<string, string> = { w: '#ffffff', o: '#28340c', t: '#fff0c0', b: '#c8b878' };

/**
 * `trim` takes away the line break after the opening quote. It would also eat spaces at the start
 * of the first row, so gaps are written as full stops.
 */
const rowsOf = (art: string) => art.trim().split('\n');

/** A cut-out standing upright at a distance. */
function stand(
  context: CanvasRenderingContext2D,
  art: string,
  colour: string,
  x: number,
  foot: number,
  size: number,
): void {
  const rows = rowsOf(art);
  // `size` is the height in pixels, and the width follows from the number of columns. A skull of
  // size 44 with 8 rows has dots of 5.5.
  const dot = size / rows.length;
  rows.forEach((row, y) => {
    for (let column = 0; column < row.length; column++) {
      const ink = row.charAt(column);
      if (ink === '.') continue;
      // A '#' is not among the inks and so falls back to the cut-out's own colour.
      context.fillStyle = inks[ink] ?? colour;
      // `x` is the middle of the figure and `foot` its lower edge. Corners are rounded and sizes
      // rounded up, so neighbouring dots may overlap but leave no seams.
      const left = Math.round(x + (column - row.length / 2) * dot);
      const top = Math.round(foot - size + y * dot);
      context.fillRect(left, top, Math.ceil(dot), Math.ceil(dot));
    }
  });
}

/** Every pixel looks down a straight passage and takes the colour that `surface` gives for what it meets. */
function lookAhead(
  context: CanvasRenderingContext2D,
  surface: (across: number, up: number, depth: number, isWall: boolean) => Colour,
): void {
  // The passage has walls at 1 to each side and floor and ceiling at 0.7, with the eye in the
  // middle. A ray meets whichever is nearer. For the pixel (110, 50), rayX is 30.5 / 60, so the
  // wall is at about 1.97 and the floor at 84: it shows wall.
  const { width, height } = filmSize;
  const image = context.createImageData(width, height);
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      // The half pixel keeps both parts of the ray from being 0, so the divisions below stay
      // finite even in the middle.
      const [rayX, rayY] = [(x - width / 2 + 0.5) / 60, (y - height / 2 + 0.5) / 60];
      const [toWall, toFloor] = [1 / Math.abs(rayX), 0.7 / Math.abs(rayY)];
      const depth = Math.min(toWall, toFloor);
      // Canvas y grows downwards, so the value passed as `up` is negative for the ceiling or sky
      // and positive for the floor.
      const colour = surface(rayX * depth, rayY * depth, depth, toWall < toFloor);
      // Four bytes a pixel, the last one opaque. The array is clamped, so fractions from `shade`
      // are rounded and values over 255 are cut.
      image.data.set([...colour, 255], (y * width + x) * 4);
    }
  }
  // Replaces every pixel of the frame, so figures must be drawn after it.
  context.putImageData(image, 0, 0);
}

const shade = ([red, green, blue]: Colour, light: number): Colour => [red * light, green * light, blue * light];

function paintSkullhunt(context: CanvasRenderingContext2D, seconds: number): void {
  const walked = seconds * 1.6;
  const flicker = 0.85 + 0.15 * Math.sin(seconds * 17);
  lookAhead(context, (across, up, depth, isWall) => {
    // Adding the distance walked slides the pattern towards the viewer while the passage itself
    // stands still.
    const along = depth + walked;
    const light = Math.min(1, (1.6 / depth) * flicker);
    // Five rows to a unit. Adding 20 keeps the number positive, since it lies between 15 and 25,
    // and the remainders below would otherwise change sign.
    const row = Math.floor((isWall ? up : across) * 5 + 20);
    // Bricks are half a unit long, and odd rows are shifted by half a brick. The first 8% of a
    // brick's length and 12% of its height are mortar.
    const isJoint = (along * 2 + (row % 2) * 0.5) % 1 < 0.08 || ((isWall ? up : across) * 5 + 20) % 1 < 0.12;
    // A glowing strip 0.35 long on both walls every 4 units. It reaches farther than the other
    // light and does not flicker.
    if (isWall && along % 4 < 0.35) return shade([255, 150, 40], Math.min(1, 2.4 / depth));
    return shade(isJoint ? [40, 20, 16] : isWall ? [130, 60, 40] : up > 0 ? [84, 76, 70] : [60, 40, 60], light);
  });
  for (let each = 3; each >= 0; each--) {
    // JavaScript's remainder keeps the sign of a negative number, hence the second + 9 and % 9.
    // For the first skull at 5 seconds, 9 - 11 = -2 becomes 7 and the depth is 8. Depths run from
    // 1 up to 10, then start again.
    const depth = 1 + ((((each * 2.3 + 9 - seconds * 2.2) % 9) + 9) % 9);
    // Decided by distance alone. Skulls come about once a second, close to the gun's 1.05 second
    // cycle, but the two are not linked.
    const isShot = depth < 2.4;
    const sway = Math.sin(seconds * 2 + each * 2) * 0.4;
    // Offsets are divided by depth from the point (80, 50), the same centre `lookAhead` uses, so
    // skulls and walls shrink together.
    stand(
      context,
      skull,
      isShot ? '#ff8020' : '#e8e0c0',
      80 + (sway * 60) / depth,
      50 + 16 / depth,
      (isShot ? 64 : 44) / depth,
    );
  }
  // The flash lasts 0.12 of every 1.05 seconds, and the gun drops 3 pixels with it. The gun is
  // drawn later to cover the lower part of the flash.
  const isFiring = seconds % 1.05 < 0.12;
  if (isFiring) {
    context.fillStyle = '#ffe070';
    context.fillRect(72, 66, 16, 12);
  }
  context.fillStyle = '#282828';
  context.fillRect(73, isFiring ? 78 : 75, 14, 25);
  context.fillStyle = '#686868';
  context.fillRect(75, isFiring ? 78 : 75, 3, 25);
  context.fillStyle = '#c02020';
  context.fillRect(4, 90, 30, 6);
}

function paintFernhunt(context: CanvasRenderingContext2D, seconds: number): void {
  const walked = seconds * 1.8;
  lookAhead(context, (across, up, depth) => {
    // Walls are not told apart here; height alone decides between sky and ground. At depth 3 the
    // near colour comes to [228, 170, 120], almost the far one, so the change hardly shows.
    if (up < 0) return depth > 3 ? [230, 170, 110] : [120 + depth * 36, 110 + depth * 20, 120];
    const isStripe = (Math.floor((depth + walked) * 2) + Math.floor(across * 2 + 40)) % 2 === 0;
    return shade(isStripe ? [70, 130, 40] : [54, 108, 36], Math.min(1, 1.8 / depth + 0.25));
  });
  for (let each = 9; each >= 0; each--) {
    // Ten ferns 0.95 apart fill exactly 9.5, so the row continues evenly when one passes the
    // viewer and returns far away. Its foot at 42 / depth is the floor of `lookAhead`: 0.7 * 60.
    const depth = 0.8 + ((((each * 0.95 + 9.5 - walked) % 9.5) + 9.5) % 9.5);
    const side = each % 2 === 0 ? -1 : 1;
    stand(
      context,
      fern,
      depth < 3 ? '#1c4c10' : '#38702c',
      80 + (side * (0.7 + (each % 3) * 0.3) * 60) / depth,
      50 + 42 / depth,
      58 / depth,
    );
  }
  // The attack repeats every six seconds. The distance falls by 1 a second and is held at 1.1,
  // which limits the height to about 87 pixels and avoids dividing by 0. The hit begins at 4.5
  // seconds into a round.
  const round = seconds % 6;
  const distance = Math.max(1.1, 6 - round);
  const isHit = distance < 1.5;
  stand(
    context,
    saurian,
    isHit ? '#c86030' : '#4a5a28',
    80 + Math.sin(seconds * 3) * 8,
    50 + 44 / distance + Math.abs(Math.sin(seconds * 9)) * -3,
    96 / distance,
  );
  const shake = isHit ? Math.sin(seconds * 90) * 2 : 0;
  // Each ring is 3.2 wider and starts 1.6 farther left, so the cone stays centred. The light band
  // moves up by one ring 14 times a second, which looks like turning.
  for (let ring = 0; ring < 9; ring++) {
    const isLight = (ring + Math.floor(seconds * 14)) % 3 === 0;
    context.fillStyle = isLight ? '#f0f0f0' : '#808890';
    context.fillRect(Math.round(80 - ring * 1.6 + shake), 68 + ring * 3, Math.round(2 + ring * 3.2), 3);
  }
  context.fillStyle = '#e0a000';
  context.fillRect(62 + Math.round(shake), 94, 36, 6);
}

function paintOffice(context: CanvasRenderingContext2D, seconds: number): void {
  context.fillStyle = '#b8b090';
  context.fillRect(0, 0, 160, 64);
  context.fillStyle = '#705030';
  context.fillRect(0, 64, 160, 36);
  for (let desk = 0; desk < 3; desk++) {
    const x = 8 + desk * 52;
    context.fillStyle = '#403020';
    context.fillRect(x, 56, 42, 4);
    context.fillStyle = '#d8d0b8';
    context.fillRect(x + 10, 36, 22, 20);
    // Each desk is one colour ahead of its neighbour, so the three screens always differ.
    context.fillStyle = ['#2040c0', '#208040', '#802020'][(desk + Math.floor(seconds * 3)) % 3]!;
    context.fillRect(x + 12, 38, 18, 13);
    const nod = Math.round(Math.sin(seconds * (2 + desk)) * 1.4);
    context.fillStyle = ['#a04030', '#306080', '#507030'][desk]!;
    context.fillRect(x + 14, 54, 14, 14);
    context.fillStyle = ['#403020', '#c09040', '#202020'][desk]!;
    context.fillRect(x + 17, 45 + nod, 8, 9);
    context.fillStyle = '#403028';
    context.fillRect(x + 15, 62 + Math.round(Math.sin(seconds * 8 + desk)), 12, 12);
  }
  // The cat crosses at 18 pixels a second and wraps at 200, when all of it is past the right edge.
  // That takes about 11 seconds, so a second crossing begins before the film ends.
  const cat = (seconds * 18) % 200;
  context.fillStyle = '#e08020';
  context.fillRect(cat - 20, 82, 14, 6);
  context.fillRect(cat - 9, 78, 7, 7);
  context.fillRect(cat - 22, 76 + Math.round(Math.sin(seconds * 5) * 2), 2, 8);
  // Sine for one leg and cosine for the other: one is longest when the other is shortest.
  context.fillRect(cat - 18, 88, 2, 2 + Math.round(Math.abs(Math.sin(seconds * 9)) * 2));
  context.fillRect(cat - 10, 88, 2, 2 + Math.round(Math.abs(Math.cos(seconds * 9)) * 2));
}

/**
 * The order counts: the gallery picks its frames by index, and the disc's list pairs songs with
 * clips the same way. Put new clips at the end.
 */
export const clips: readonly Clip[] = [
  {
    src: 'content/playmoor/SKULLHUNT.mp4',
    title: 'Skullhunt: первая съёмка',
    about: 'Черепа летят, факелы чадят, художник просит не останавливаться у стен.',
    seconds: 18,
    captions: [
      [0, 'SKULLHUNT. Альфа-версия, ноябрь 1998'],
      [4, 'Черепа наводятся на звук шагов'],
      [9, 'Дробовик ещё без перезарядки'],
      [14, 'Выход: «когда черепа кончатся»'],
    ],
    paint: paintSkullhunt,
  },
  {
    src: 'content/playmoor/FERNHUNT2.mp4',
    title: 'Fernhunt 2: бур против ящера',
    about: 'Папоротники настоящие, ящер почти. Оружие месяца: проходческий бур.',
    seconds: 18,
    captions: [
      [0, 'FERNHUNT 2. Снято на Blazecard 2'],
      [3, 'Ящер слышит вас за сорок метров'],
      [5, 'Бур слышит он один раз'],
      [11, 'Папоротников в кадре: до десяти!'],
    ],
    paint: paintFernhunt,
  },
  {
    src: 'content/playmoor/REDAKCIA.mp4',
    title: 'Экскурсия по редакции',
    about: 'Сдача номера, три часа ночи. Оператор стоит на стуле: на полу провода.',
    seconds: 14,
    captions: [
      [0, 'Слева направо: рецензии, новости, прохождения'],
      [5, 'Кота зовут Патч 1.02'],
      [9, 'Патч 1.01 ушёл к соседям в «Бухгалтерию»'],
    ],
    paint: paintOffice,
  },
];
