/*
 * Walks through a maze in the first person and draws each frame pixel by pixel. A frame advances
 * the fade, lets `walk` move the eye along `way`, has `View` cast its rays into a small picture
 * and enlarges that to the screen. `walk` takes reached blocks off `way`; once it is empty the
 * picture fades out, and `enter` digs the next maze in the dark. Within `View`, walls must come
 * before the flag, because they leave the distances that decide where it is hidden.
 */
import { createSurface } from '#lib/canvas.ts';
import type { Saver } from '../stage.ts';
import { digMaze, findWay, type Maze } from './maze-plan.ts';
import { type MazeLook, paintMazeLook, pictureCount, textureSize } from './maze-walls.ts';

const pace = 1.5; // Blocks a second.
const turning = 2.6; // Radians a second.

interface Eye {
  x: number;
  y: number;
  angle: number;
}

/** Darkens a pixel; `light` from 0 to 256. */
const dim = (pixel: number, light: number): number => {
  // Red and blue can share one multiplication: 255 * 256 still fits into the 16 bits each has to
  // itself. A channel of 200 at light 128 becomes 100.
  const redBlue = (((pixel & 0xff00ff) * light) >>> 8) & 0xff00ff;
  const green = (((pixel & 0x00ff00) * light) >>> 8) & 0x00ff00;
  return (0xff000000 | redBlue | green) >>> 0;
};

/** A walk through a maze of bricks, all the way to the flag; then there is another maze. */
export const maze: Saver = ({ context, width, height, random }) => {
  // At most 400 by 300 pixels are computed, however large the screen is.
  const view = createSurface(Math.min(width, 400), Math.min(height, 300));
  const painter = new View(view.context);
  // Until the textures are painted, frames return at once and neither fade nor walk begins. A
  // failure goes to the console and leaves it at that.
  let look: MazeLook | undefined;
  paintMazeLook().then((painted) => (look = painted), console.error);

  let plan = digMaze(8, pictureCount, random);
  let way = findWay(plan, plan.start, plan.goal);
  // The eye stands in the middle of block 1, 1 and already looks along the first step, so the walk
  // does not begin with a turn.
  let eye: Eye = { x: 1.5, y: 1.5, angle: angleTo([1, 1], way[0]) };
  let fade = 0;
  let isLeaving = false;
  const enter = () => {
    plan = digMaze(8, pictureCount, random);
    way = findWay(plan, plan.start, plan.goal);
    eye = { x: 1.5, y: 1.5, angle: angleTo([1, 1], way[0]) };
    isLeaving = false;
  };

  return (seconds) => {
    if (!look) return;
    const passed = Math.min(seconds, 0.06);
    fade = Math.min(1, Math.max(0, fade + (isLeaving ? -passed : passed) * 1.2));
    // Only at full darkness, so that the leap back to the start is not seen.
    if (isLeaving && fade === 0) enter();
    if (way.length > 0) eye = walk(eye, way, passed);
    else isLeaving = true;
    painter.draw(plan, look, eye);
    context.imageSmoothingEnabled = false;
    context.fillStyle = '#000';
    context.fillRect(0, 0, width, height);
    // The view is laid over black with the fade as opacity. It must go back to 1, or the next
    // frame's black would be transparent too.
    context.globalAlpha = fade;
    context.drawImage(view.canvas, 0, 0, width, height);
    context.globalAlpha = 1;
  };
};

const angleTo = ([x, y]: [number, number], to: [number, number] | undefined) =>
  to ? Math.atan2(to[1] - y, to[0] - x) : 0;

/** Turns towards the next block of the way, then goes there. */
function walk({ x, y, angle }: Eye, way: [number, number][], seconds: number): Eye {
  const [next] = way;
  if (!next) return { x, y, angle };
  const [dx, dy] = [next[0] + 0.5 - x, next[1] + 0.5 - y];
  const distance = Math.hypot(dx, dy);
  const wanted = Math.atan2(dy, dx);
  // Brings the difference between -π and π, so the eye turns the short way: from 3 to -3 it is not
  // -6 but about 0.28.
  const off = Math.atan2(Math.sin(wanted - angle), Math.cos(wanted - angle));
  // While the direction is off, the eye turns on the spot and takes no step. Right at the target
  // the direction means nothing, hence the check of the distance.
  if (distance > 0.01 && Math.abs(off) > 0.01) {
    const turn = Math.sign(off) * Math.min(Math.abs(off), turning * seconds);
    return { x, y, angle: angle + turn };
  }
  const step = Math.min(distance, pace * seconds);
  // Changes the caller's list: a block that is reached is taken off, and the next call heads for
  // the one after it.
  if (distance - step < 0.01) way.shift();
  return { x: x + (dx / (distance || 1)) * step, y: y + (dy / (distance || 1)) * step, angle };
}

/** Casts a ray through each column of a small picture. */
class View {
  private readonly context: CanvasRenderingContext2D;
  private readonly width: number;
  private readonly height: number;
  private readonly image: ImageData;
  private readonly pixels: Uint32Array;
  /**
   * Wall distance for each column, written by `drawColumn` and read by `drawFlag` in the same
   * frame.
   */
  private readonly distances: Float32Array;

  constructor(context: CanvasRenderingContext2D) {
    this.context = context;
    this.width = context.canvas.width;
    this.height = context.canvas.height;
    this.image = new ImageData(this.width, this.height);
    // Shares its memory with `image`, so a number written here is a finished pixel for
    // `putImageData`.
    this.pixels = new Uint32Array(this.image.data.buffer);
    this.distances = new Float32Array(this.width);
  }

  draw(maze: Maze, look: MazeLook, eye: Eye): void {
    const [dirX, dirY] = [Math.cos(eye.angle), Math.sin(eye.angle)];
    // Half the breadth of the view at distance 1: 0.62 for a picture of 4 to 3, an angle of about
    // 64 degrees, and more for a wider one.
    const wide = (0.62 * this.width) / this.height / (4 / 3);
    const [planeX, planeY] = [-dirY * wide, dirX * wide];
    this.drawGround(look, eye, [dirX - planeX, dirY - planeY], [dirX + planeX, dirY + planeY]);
    for (let x = 0; x < this.width; x++) {
      const side = (2 * x) / this.width - 1;
      this.drawColumn(x, maze, look, eye, dirX + planeX * side, dirY + planeY * side);
    }
    this.drawFlag(maze, look, eye, [dirX, dirY], [planeX, planeY]);
    this.context.putImageData(this.image, 0, 0);
  }

  private drawGround(look: MazeLook, eye: Eye, first: [number, number], last: [number, number]): void {
    const { width, height, pixels } = this;
    const half = height / 2;
    // Starts below the horizon, where the divisor would be 0. At a height of 300, row 225 shows
    // the floor at distance 2.
    for (let row = Math.floor(half) + 1; row < height; row++) {
      const distance = half / (row - half);
      const light = lightAt(distance);
      const [stepX, stepY] = [((last[0] - first[0]) * distance) / width, ((last[1] - first[1]) * distance) / width];
      let [x, y] = [eye.x + first[0] * distance, eye.y + first[1] * distance];
      // The ceiling is the floor's mirror image, so one position serves both rows.
      const above = (height - 1 - row) * width;
      for (let column = 0; column < width; column++, x += stepX, y += stepY) {
        // The mask keeps the place within a block: 2.25 * 64 = 144 becomes 16, a quarter of the
        // texture.
        const at = ((y * textureSize) & 63) * textureSize + ((x * textureSize) & 63);
        pixels[row * width + column] = dim(look.floor[at]!, light);
        pixels[above + column] = dim(look.ceiling[at]!, light);
      }
    }
  }

  private drawColumn(column: number, maze: Maze, look: MazeLook, eye: Eye, rayX: number, rayY: number): void {
    const { width, height, pixels } = this;
    let [mapX, mapY] = [Math.floor(eye.x), Math.floor(eye.y)];
    // How far the ray goes from one grid line to the next. For a ray along one axis the other
    // value is Infinity, so the loop never steps that way.
    const [deltaX, deltaY] = [Math.abs(1 / rayX), Math.abs(1 / rayY)];
    const [stepX, stepY] = [Math.sign(rayX), Math.sign(rayY)];
    let sideX = (rayX < 0 ? eye.x - mapX : mapX + 1 - eye.x) * deltaX;
    let sideY = (rayY < 0 ? eye.y - mapY : mapY + 1 - eye.y) * deltaY;
    let isAcross = false;
    let block = 0;
    // Steps from block to block over whichever grid line is nearer. It ends because `digMaze`
    // leaves the rim of the board closed, and a place beyond the array counts as wall.
    while (block === 0) {
      isAcross = sideX >= sideY;
      if (isAcross) {
        sideY += deltaY;
        mapY += stepY;
      } else {
        sideX += deltaX;
        mapX += stepX;
      }
      block = maze.blocks[mapY * maze.size + mapX] ?? 1;
    }
    // The loop has already added one step too many, so that is taken off. As the view direction
    // has length 1, this is the depth straight ahead and not the length of the ray, which keeps
    // flat walls from bulging. The lower bound keeps the height finite.
    const distance = Math.max(0.05, isAcross ? sideY - deltaY : sideX - deltaX);
    this.distances[column] = distance;
    const hit = isAcross ? eye.x + distance * rayX : eye.y + distance * rayY;
    const share = hit - Math.floor(hit);
    const isMirrored = isAcross ? rayY < 0 : rayX > 0; // Or the letters on one side would read backwards.
    const textureX = Math.floor((isMirrored ? share : 1 - share) * textureSize) & 63;
    const texture = look.walls[block - 1] ?? look.walls[0]!;
    // A wall at distance 2 is half as tall as the picture; nearer than 1 it reaches beyond the
    // picture and the loop below cuts it off.
    const tall = height / distance;
    const top = (height - tall) / 2;
    // Walls of one direction are a little darker, so that corners stand out.
    const light = Math.floor(lightAt(distance) * (isAcross ? 0.78 : 1));
    const end = Math.min(height, Math.ceil(top + tall));
    for (let y = Math.max(0, Math.floor(top)); y < end; y++) {
      // The first row may lie a fraction above `top` and would give -1 without the bound.
      const textureY = Math.max(0, Math.min(63, Math.floor(((y - top) / tall) * textureSize)));
      pixels[y * width + column] = dim(texture[textureY * textureSize + textureX]!, light);
    }
  }

  private drawFlag(
    { goal }: Maze,
    { flag }: MazeLook,
    eye: Eye,
    [dirX, dirY]: [number, number],
    [planeX, planeY]: [number, number],
  ): void {
    const { width, height, pixels, distances } = this;
    const [x, y] = [goal[0] + 0.5 - eye.x, goal[1] + 0.5 - eye.y];
    // Solves for the flag's place as seen by the eye: `depth` is the distance straight ahead, and
    // `across / depth` runs from -1 at the left edge to 1 at the right.
    const inverse = 1 / (planeX * dirY - dirX * planeY);
    const across = inverse * (dirY * x - dirX * y);
    const depth = inverse * (-planeY * x + planeX * y);
    // Leaves out a flag behind the eye, and one so near that its size would grow without measure.
    if (depth < 0.15) return;
    const size = (height / depth) * 0.7;
    const left = (width / 2) * (1 + across / depth) - size / 2;
    const top = height / 2 - size / 2;
    const light = lightAt(depth);
    for (let column = Math.max(0, Math.floor(left)); column < Math.min(width, left + size); column++) {
      // A wall in front hides the flag column by column, so it can peep out from behind a corner.
      if (distances[column]! < depth) continue;
      const textureX = Math.min(63, Math.max(0, Math.floor(((column - left) / size) * 64)));
      for (let row = Math.max(0, Math.floor(top)); row < Math.min(height, top + size); row++) {
        const pixel = flag[Math.min(63, Math.max(0, Math.floor(((row - top) / size) * 64))) * 64 + textureX]!;
        // The top byte is alpha: pixels up to half opaque are left out, and the wall behind shows
        // there.
        if (pixel >>> 24 > 128) pixels[row * width + column] = dim(pixel, light);
      }
    }
  }
}

/**
 * Light falls with the square of the distance, from 256 at 0 to 142 at distance 4, and never below
 * 40, so that far corridors stay visible.
 */
const lightAt = (distance: number) => Math.floor(256 * Math.max(0.16, 1 / (1 + distance * distance * 0.05)));
