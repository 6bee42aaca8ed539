// Which shot is on screen when.
import {
  shotBlown,
  shotCrawl,
  shotCrawlWide,
  shotDeadZippet,
  shotDusk,
  shotFar,
  shotFlung,
  shotLanded,
} from './act1.ts';
import {
  shotBeamBlast,
  shotDoveCU,
  shotDoveShoulder,
  shotDoves,
  shotFridgeOpen,
  shotGauge,
  shotHeartCU,
  shotSalvikCU2,
  shotSalvikCU3,
  shotSurgeDevice,
} from './act2.ts';
import * as three from './act3.ts';
import * as surge from './act3b.ts';
import { shotCards, shotDoors, shotEverybody, shotWaiting } from './act4.ts';
import type { SalvikStage, ShotMaker } from './stage-types.ts';
import * as theatre from './theatre.ts';

/**
 * Takes the label now and the time never: the maker it returns ignores t, so a black frame can
 * stand in the table like any other shot.
 */
const black = (shot: string) => (): SalvikStage => ({ shot, kind: 'black' });

/**
 * Each row holds the second at which a shot begins; the shot lasts until the next row begins. Rows
 * must stay in rising order, the spread theatre lists included, because the lookup takes the last
 * row that has begun. The times in theatre.attaching, for one, have to fall between 48.3 and
 * 55.95. A maker may stand in several rows, as three.shotFallen does at 151.85 and 156.3.
 */
const table: readonly (readonly [from: number, shot: ShotMaker])[] = [
  [0, shotDusk],
  [6.38, shotFlung],
  [7.25, shotLanded],
  [9.25, shotFar],
  [10.7, shotCrawl],
  [14.45, shotCrawlWide],
  [15.45, shotBlown],
  [16.75, shotDeadZippet],
  [19.1, black('next')],

  ...theatre.opening,
  [48.3, shotSurgeDevice],
  ...theatre.attaching,
  [55.95, (t) => shotDoves(t, false)],
  ...theatre.afterBurst,
  [62.7, shotFridgeOpen],
  ...theatre.fridge,
  [70.279, shotHeartCU],
  ...theatre.fitting,
  [80, shotGauge],
  [81.3, (t) => shotDoves(t, true)],
  ...theatre.red,
  [83.8, shotSalvikCU2],
  ...theatre.study,
  [105.75, shotDoveShoulder],
  [107.5, shotDoveCU],
  ...theatre.closing,
  [110.78, shotBeamBlast],
  ...theatre.closed,
  [129.38, shotSalvikCU3],

  [132.84, three.shotGlove],
  [133.92, three.shotCoat],
  [134.64, three.shotMenderGrab],
  [136.43, three.shotDoor],
  [138.513, three.shotReveal],
  [144.102, three.shotPose],
  [146.521, three.shotOverShoulder],
  [149.107, three.shotGrennikYell],
  [150.9, three.shotGrennikBoom],
  [151.85, three.shotFallen],
  [154.9, three.shotSalvikLook],
  [156.3, three.shotFallen],
  [157.5, three.shotHeal1],
  [160.2, three.shotBeamGrennik],
  [163.3, three.shotHealing],
  [165.8, three.shotZippetHeal],
  [169.46, three.shotZippetRun],
  [170.4, three.shotZippetFlex],
  [171.38, three.shotZippetGib],
  [172.4, three.shotTarqKorvash],
  [174.6, three.shotHulmarProfile],
  [175.4, three.shotFeet],
  [176.5, three.shotTarqCharge],
  [178.01, three.shotHulmarGrin],
  [179.6, three.shotNoIdea],
  [183.1, three.shotMeter],
  [184.643, three.shotPackGlow],
  [186.94, three.shotAim],
  [188.104, three.shotSurgeFlash],
  [189.314, three.shotHulmarReady],
  [190.95, three.shotBeamCar],
  [191.75, surge.shotCrackle],
  [192.3, surge.shotHeartSurge],
  [193.6, surge.shotHulmarEyes],
  [195.5, surge.shotSalvikLaugh],
  [196.75, surge.shotPairFire],
  [197.614, surge.shotBlast],
  [199.031, surge.shotEyesSmoke],
  [199.866, surge.shotFlashY],
  [200.2, surge.shotTinkrelFarsel],
  [201.2, surge.shotAdvance],
  [205.83, surge.shotMow],
  [208.29, surge.shotTarqFall],
  [211.29, surge.shotPileFire],
  [212.35, surge.shotPileSalvik],
  [213.4, surge.shotBoots],
  [214.34, surge.shotSummit],
  [218.84, surge.shotCooling],
  [221.35, surge.shotLastOne],
  [222.7, surge.shotOneQuestion],

  [224.391, shotWaiting],
  [230.86, shotDoors],
  [231.8, shotEverybody],
  [232.4, () => ({ shot: 'lineup', kind: 'lineup' })],
  [239.8, shotCards],
];
/**
 * Derived from the table, so a row added there or in a theatre list appears here too, at the same
 * index.
 */
export const cutTimes: readonly number[] = table.map(([from]) => from);
/** A moment of each place, and of each way in which light is drawn. */
export const warmTimes: readonly number[] = [
  3, 8.5, 15.8, 23.5, 59.5, 64, 83, 111, 138.3, 140, 151.3, 184.5, 188.5, 203, 207, 216.5, 226, 236,
];

/**
 * Keeps no state between calls, so times may be asked for in any order.
 */
export const SalvikScript = {
  stage(t: number): SalvikStage {
    // At t = 7 the row of 6.38 wins, since 7.25 has not begun; at exactly 7.25 the new shot is
    // already on. A time below 0 finds no row and gets the first shot.
    const shot = table.findLast(([from]) => from <= t) ?? table[0]!;
    // The maker gets film time, not time since its cut. Moving a row changes when a shot is seen,
    // but not what it does at a given second.
    return shot[1](t);
  },
};
