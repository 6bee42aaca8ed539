import { rows } from '../rules/core.ts';

/** Whoever one may begin with lives with all of these: otherwise what he wishes for could not be had. */
const everywhere = 'computer stereo easel guitar_stand piano workbench aquarium detector alarm';

/** Where | what stands there beside the usual, since people are told to love it. Out of doors if there is no room. */
const text = `
home1|${everywhere}
home3|${everywhere}
home26|${everywhere} chess
home27|${everywhere} drums pinball
home32|aquarium ${everywhere} treadmill
home2|aquarium
home5|drums
home8|alarm detector
home10|detector
home16|treadmill
home19|weights treadmill
home21|treadmill
home22|alarm
home35|workbench
home36|sewing
home37|pool alarm
`;
export const LOVED: ReadonlyMap<string, readonly string[]> = new Map(
  rows(text).map(([lot, kinds]) => [lot!, kinds!.split(' ')]),
);

/** What stands in the open: whoever passes may use it. */
const open = `
home3|pond
home32|pond
park|pond
riverside|easel
lookout|telescope
square|hydrant
hotel|pool pinball
beach|pinball
dacha4|piano
dacha6|drums
garage1|workbench
repair|workbench
sauna|treadmill punchbag
`;
export const IN_THE_OPEN: ReadonlyMap<string, readonly string[]> = new Map(
  rows(open).map(([lot, kinds]) => [lot!, kinds!.split(' ')]),
);

/** What somebody has bought instead of what everybody has: as large, and in the same place. */
const chosen = `
home1|armchair_old>rocking
home2|sofa>sofa_bed
home3|armchair>armchair_bag coffee>trunk
home4|birdbath>fountain_small
home5|table_oak>table_glass
home12|sofa_floral>sofa_leather
home14|gnome>well
home22|chair_white>chair_lux
home26|bed_lux>bed_round stereo>jukebox
home33|plant_big>column
green6|bench>bench_2
`;
export const CHOSEN: ReadonlyMap<string, ReadonlyMap<string, string>> = new Map(
  rows(chosen).map(([lot, all]) => [
    lot!,
    new Map(all!.split(' ').map((one) => one.split('>') as [usual: string, chosen: string])),
  ]),
);
