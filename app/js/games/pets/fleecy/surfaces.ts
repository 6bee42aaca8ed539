/** The upper edge of a window, and how far it hides others. */
export interface Platform {
  /** The window's id. */
  id: string;
  left: number;
  top: number;
  right: number;
  bottom: number;
  zIndex: number;
  /** Too close to the top of the screen to stand on; it only hides what is behind it. */
  isCover?: boolean;
}

/** Where a sheep can be: `y` is its own while it stands there, `left` and `right` the range of its `x`. */
export interface Surface {
  id: string;
  y: number;
  left: number;
  right: number;
}

export interface Room {
  /** Of the screen. */
  width: number;
  /** The top of the taskbar. */
  ground: number;
  /** Of a sheep. */
  size: number;
}

const reach = 8;

/** The upper edge can be seen at this place: no window in front lies over it. */
export function isWindowTopExposed(plat: Platform, centerX: number, allPlatforms: readonly Platform[]): boolean {
  if (centerX < plat.left - reach || centerX > plat.right + reach) return false;
  return !allPlatforms.some(
    (other) =>
      other.id !== plat.id &&
      other.zIndex > plat.zIndex &&
      centerX >= other.left &&
      centerX <= other.right &&
      plat.top >= other.top &&
      plat.top <= other.bottom,
  );
}

export const groundOf = ({ width, ground, size }: Room): Surface => ({
  id: 'taskbar',
  y: ground - size,
  left: 0,
  right: width - size,
});

export const topOf = ({ id, top, left, right }: Platform, size: number): Surface => ({
  id,
  y: top - size,
  left: left - 0.35 * size,
  right: right - 0.65 * size,
});

/** What stops a sheep that falls from one height to another; nothing: it falls on. */
export function findLandingSurface(
  { x }: { x: number },
  prevY: number,
  nextY: number,
  platforms: readonly Platform[],
  room: Room,
): Surface | null {
  const center = x + room.size / 2;
  const caught = platforms.find((platform) => {
    const height = platform.top - room.size;
    const isCrossed = prevY <= height + reach && nextY >= height;
    return !platform.isCover && isCrossed && isWindowTopExposed(platform, center, platforms);
  });
  if (caught) return topOf(caught, room.size);
  const ground = groundOf(room);
  return nextY >= ground.y ? ground : null;
}
