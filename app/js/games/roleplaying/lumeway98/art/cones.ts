import { Ink } from '../../kit/lumeway/figures/ink.ts';
import { coneKit } from './cone-kit.ts';
import { CONE_PAINTERS } from './cone-painters.ts';

/** The illustration of a standard cone at any size, or nothing where no painter knows it. */
export function paintCone(id: string, width: number, height: number): Ink | undefined {
  const paint = Object.hasOwn(CONE_PAINTERS, id) ? CONE_PAINTERS[id] : undefined;
  if (!paint) return undefined;
  const ink = new Ink(width, height, 100, 140);
  paint(coneKit(ink));
  return ink;
}
