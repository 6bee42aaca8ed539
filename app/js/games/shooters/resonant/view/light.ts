import type { Lamp, LampGroup, Level } from '../rules/level.ts';

/** Red, green, blue, and how much of the light goes up and down with the alarm. */
export type Light = [r: number, g: number, b: number, pulse: number];

/** How much light the lamps of a level bring to a place: reckoned once, when they go on or off. */
export class LightMap {
  private readonly level: Level;
  private readonly lamps: readonly Lamp[];
  private readonly cells: (Light | undefined)[] = [];
  private readonly known = new Map<Lamp, Map<number, boolean>>();

  constructor(level: Level, lit: readonly LampGroup[]) {
    this.level = level;
    this.lamps = level.lamps.filter(({ group }) => lit.includes(group));
  }

  /** On a surface that looks along a direction; without one, on something small in the air. */
  at(x: number, y: number, z: number, normal?: readonly [number, number, number]): Light {
    const [r, g, b] = this.level.ambient;
    const light: Light = [r, g, b, 0];
    // A little off the wall, or the wall itself would be in the way.
    const [px, pz] = normal ? [x + normal[0] * 0.06, z + normal[2] * 0.06] : [x, z];
    for (const lamp of this.lamps) {
      const [dx, dy, dz] = [lamp.x - px, lamp.y - y, lamp.z - pz];
      const away = Math.hypot(dx, dy, dz);
      if (away >= lamp.reach) continue;
      const facing = normal ? Math.max(0, (dx * normal[0] + dy * normal[1] + dz * normal[2]) / (away || 1)) : 0.6;
      if (facing === 0 || !this.reaches(lamp, px, pz)) continue;
      const share = (1 - away / lamp.reach) ** 1.5 * (0.25 + 0.75 * facing) * 1.25;
      if (lamp.group === 'pulse' || lamp.group === 'blink') light[3] += share;
      else for (let part = 0; part < 3; part++) light[part]! += lamp.color[part]! * share;
    }
    return light;
  }

  /** Floor, ceiling and wall above one point share the answer. */
  private reaches(lamp: Lamp, x: number, z: number): boolean {
    let known = this.known.get(lamp);
    if (!known) this.known.set(lamp, (known = new Map()));
    const spot = Math.round(x * 8) * 4096 + Math.round(z * 8);
    let isOpen = known.get(spot);
    if (isOpen === undefined) known.set(spot, (isOpen = this.isOpen(x, z, lamp.x, lamp.z)));
    return isOpen;
  }

  private isOpen(x: number, z: number, toX: number, toZ: number): boolean {
    const steps = Math.ceil(Math.hypot(toX - x, toZ - z) / 0.3);
    for (let step = 0; step < steps; step++) {
      const share = step / steps;
      if (this.level.cellAt(x + (toX - x) * share, z + (toZ - z) * share) === 0) return false;
    }
    return true;
  }

  private cell(column: number, row: number): Light | undefined {
    const { level, cells } = this;
    if (level.cellAt(column, row) === 0) return undefined;
    return (cells[row * level.width + column] ??= this.at(column + 0.5, 1, row + 0.5));
  }

  /** For what moves: between the middles of the cells around it. */
  around(x: number, z: number): Light {
    const [left, top] = [Math.floor(x - 0.5), Math.floor(z - 0.5)];
    const light: Light = [0, 0, 0, 0];
    let sum = 0;
    for (const column of [left, left + 1])
      for (const row of [top, top + 1]) {
        const own = this.cell(column, row);
        if (!own) continue;
        const weight = (1 - Math.abs(x - 0.5 - column)) * (1 - Math.abs(z - 0.5 - row)) + 0.001;
        sum += weight;
        for (let part = 0; part < 4; part++) light[part]! += own[part]! * weight;
      }
    return sum > 0 ? (light.map((part) => part / sum) as Light) : light;
  }
}
