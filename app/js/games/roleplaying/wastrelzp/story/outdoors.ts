import type { Vendor } from '../rules/records.ts';

interface Where {
  site: string;
  x: number;
  z: number;
  yaw?: number;
  wander?: number;
}
/** Who and what is found under the sky, in the frame of a site. */
export type Outdoor =
  | (Where & { person: string })
  | (Where & { kind: string; n?: number; spawn?: string; level?: number; hostile?: boolean; faction?: string })
  | (Where & {
      object?: string;
      id?: string;
      item?: string;
      n?: number;
      name?: string;
      note?: string;
      lock?: number;
      owner?: string;
      use?: string;
      loot?: Vendor['stock'];
    });

export const OUTDOORS: readonly Outdoor[] = [
  { site: 'vozn', person: 'tamara', x: -26, z: -16.4, yaw: 0.5, wander: 0 },
  { site: 'vozn', person: 'semen', x: 10, z: -34, yaw: 2.4, wander: 5 },
  { site: 'vozn', kind: 'sobaka', x: 40, z: 44, wander: 7 },
  { site: 'vozn', object: 'crate', x: -15, z: -29.5, name: 'Ящик у подвала' },
];
