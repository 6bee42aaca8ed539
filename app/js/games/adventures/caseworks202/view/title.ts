/*
 * Puts together the title screen: the beach without its signs as the background, and over it five
 * sprites whose blinking, poses and hopping follow from the time alone.
 */
import { Buf, still } from '../../kit/paint/buffer.ts';
import { blit } from '../../kit/paint/tools.ts';
import { titleScreen } from '../../kit/stage/title.ts';
import { paintBeach } from './places.ts';

/**
 * The 560 repeats BEACH_W, so change them together. The shift puts column 236 of the beach at the
 * left edge.
 */
const beach = still((buf) => {
  const whole = new Buf(560, 200);
  paintBeach(whole, false);
  blit(buf, whole, -236, 0);
});

/** Three who have an opinion, and two who have just come. */
export const title = titleScreen({
  name: 'STONEBROW',
  motto: '…и поэтому они против',
  paint(frame, time, art) {
    blit(frame, beach(), 0, 0);
    for (const [at, who] of ['billy', 'bernie', 'mort'].entries())
      art.spr(
        frame,
        `moai_${who}`,
        { v: who === 'bernie' ? 'happy' : '', blink: (time + at * 1.3) % 5 < 0.2, act: time % 7 > 5.5 ? 'aside' : '' },
        1.1,
        34 + at * 50,
        168 - at * 2,
      );
    art.spr(frame, 'drovik', { dir: 'w', blink: time % 4 < 0.15 }, 1.2, 196, 198);
    art.spr(frame, 'plimb', { dir: 's', act: 'grin' }, 1.1, 162, 198 - Math.max(0, Math.sin(time * 3)) * 3);
  },
});
