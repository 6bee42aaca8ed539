/*
 * Animates the title picture on a canvas, as a function of the seconds passed and with no state
 * between frames. Everything is laid out on a stage of 640 by 480, which draw stretches to the
 * real size. The layers go from back to front: sky, bridge, train, then the lettering. The train
 * hardly moves; the bridge sliding left beneath it gives the impression of speed.
 */
import { hash } from '../../kit/lumeway/figures/ink.ts';

type Pen = CanvasRenderingContext2D;

/** The Express crosses a bridge between two stars. It is drawn anew in each frame, at any size. */
export const TitleScene = {
  draw(pen: Pen, width: number, height: number, seconds: number): void {
    pen.save();
    pen.scale(width / 640, height / 480);
    this.drawJourney(pen, seconds);
    title(pen, seconds);
    pen.restore();
  },
  /** Without the name, for what has words of its own. */
  drawJourney(pen: Pen, seconds: number): void {
    // Neither scales nor saves the pen: a caller coming here directly has to set up the stage of
    // 640 by 480 and restore colours and line widths afterwards.
    sky(pen, seconds);
    bridge(pen, seconds);
    train(pen, seconds);
  },
};

function sky(pen: Pen, t: number): void {
  const fill = pen.createLinearGradient(0, 0, 0, 480);
  for (const [at, colour] of [
    [0, '#080a24'],
    [0.45, '#241c5c'],
    [0.75, '#6a3c88'],
    [1, '#e08a8a'],
  ] as const)
    fill.addColorStop(at, colour);
  pen.fillStyle = fill;
  pen.fillRect(0, 0, 640, 480);
  for (let i = 0; i < 150; i++) {
    // Depth, from 0.3 to 1.3, sets how fast a star drifts, so the sky seems to have layers.
    const depth = 0.3 + hash(i, 1, 3);
    // The remainder of a negative number is negative, hence the second round: -24 becomes 636. The
    // span of 660 is wider than the stage, so stars come in from beyond the right edge.
    const x = (((hash(i, 1, 1) * 660 - t * 9 * depth) % 660) + 660) % 660;
    pen.globalAlpha = 0.45 + 0.5 * Math.abs(Math.sin(t * 0.8 + i));
    pen.fillStyle = i % 7 ? '#d8dcff' : '#fff0b0';
    pen.fillRect(x, hash(i, 1, 2) * 330, i % 7 ? 1.4 : 2.2, i % 7 ? 1.4 : 2.2);
  }
  // Without this the moon would be as faint as the last star.
  pen.globalAlpha = 1;
  const moon = pen.createRadialGradient(478, 118, 10, 500, 130, 74);
  moon.addColorStop(0, '#fff4d8');
  moon.addColorStop(1, '#e0a87c');
  pen.fillStyle = moon;
  pen.beginPath();
  pen.arc(500, 130, 66, 0, 2 * Math.PI);
  pen.fill();
  pen.strokeStyle = 'rgba(255,230,180,0.7)';
  pen.lineWidth = 5;
  pen.beginPath();
  // Draws the lower half of the ring and a little beyond at both ends. The missing upper part
  // seems to pass behind the moon.
  pen.ellipse(500, 130, 118, 24, -0.32, -0.25, Math.PI + 0.25);
  pen.stroke();
}

function bridge(pen: Pen, t: number): void {
  // One arch is 128 wide, so starting over after that distance shows no jump.
  const shift = (t * 46) % 128;
  pen.fillStyle = '#1c1444';
  pen.fillRect(0, 372, 640, 12);
  pen.strokeStyle = '#1c1444';
  pen.lineWidth = 9;
  // One arch more than needed on either side keeps thick strokes and piers from vanishing at the
  // edges.
  for (let i = -1; i < 7; i++) {
    const x = i * 128 - shift;
    pen.beginPath();
    pen.arc(x + 64, 452, 64, Math.PI, 2 * Math.PI);
    pen.stroke();
    pen.fillRect(x - 5, 380, 10, 100);
  }
  pen.fillStyle = '#c8a0d0';
  pen.fillRect(0, 371, 640, 2);
}

function train(pen: Pen, t: number): void {
  const rock = Math.sin(t * 5) * 0.8;
  for (let coach = 0; coach < 5; coach++) {
    // Coaches are 144 wide and 152 apart, which leaves gaps of 8. The slow sway must match the one
    // used for the lamp's beam, which starts at 486 + 144 = 630.
    const x = 486 - coach * 152 + Math.sin(t * 0.35) * 14;
    const y = 310 + rock * (coach % 2 ? 1 : -1);
    pen.fillStyle = '#20306c';
    pen.beginPath();
    pen.roundRect(x, y, 144, 54, coach === 0 ? [8, 34, 10, 4] : 7);
    pen.fill();
    pen.fillStyle = '#e8bc58';
    pen.fillRect(x, y + 37, 144, 3);
    pen.fillStyle = '#5a70b8';
    pen.fillRect(x + 6, y + 3, 126 - (coach === 0 ? 22 : 0), 3);
    // The first coach has five windows instead of six, leaving room for its rounded nose.
    for (let i = 0; i < 6 - (coach === 0 ? 1 : 0); i++) {
      const isLit = hash(i, coach, 6) > 0.2;
      pen.fillStyle = isLit ? '#ffe49c' : '#38427c';
      pen.fillRect(x + 9 + i * 22, y + 12, 16, 17);
      // Dark windows show nobody, and neither do some of the lit ones.
      if (!isLit || hash(i, coach, 7) < 0.45) continue;
      pen.fillStyle = ['#8a3c50', '#3c5c84', '#5c4a3c', '#6a7c44'][Math.floor(hash(i, coach, 8) * 4)]!;
      pen.beginPath();
      pen.arc(x + 17 + i * 22, y + 21, 3.6, 0, 2 * Math.PI);
      pen.fill();
      pen.fillRect(x + 13 + i * 22, y + 24, 8, 5);
    }
    pen.fillStyle = '#0c0c28';
    for (const wheel of [20, 44, 100, 124]) {
      pen.beginPath();
      pen.arc(x + wheel, y + 57, 6.5, 0, 2 * Math.PI);
      pen.fill();
    }
  }
  const front = 630 + Math.sin(t * 0.35) * 14;
  const beam = pen.createLinearGradient(front, 0, front + 120, 0);
  beam.addColorStop(0, 'rgba(255,240,180,0.8)');
  beam.addColorStop(1, 'rgba(255,240,180,0)');
  pen.fillStyle = beam;
  pen.beginPath();
  pen.moveTo(front - 4, 338);
  pen.lineTo(front + 120, 300);
  pen.lineTo(front + 120, 380);
  pen.fill();
}

function title(pen: Pen, t: number): void {
  // The lettering fades in over 2.5 seconds. Halfway, at 1.25, it is half transparent and the
  // small upper line still sits 5 units too high.
  const come = Math.min(1, t / 2.5);
  pen.globalAlpha = come;
  pen.textAlign = 'center';
  pen.textBaseline = 'alphabetic';
  pen.lineJoin = 'round';
  pen.font = 'italic 24px Georgia, serif';
  pen.fillStyle = '#f0d8ff';
  pen.fillText('S t e l l a n e', 218, 76 - (1 - come) * 10);
  pen.font = 'bold 60px Georgia, serif';
  pen.strokeStyle = '#140c34';
  pen.lineWidth = 10;
  // The outline goes first: the fill then hides its inner half, and 5 of its 10 units remain
  // around the letters.
  pen.strokeText('LUMEWAY', 218, 132);
  const gold = pen.createLinearGradient(0, 84, 0, 136);
  gold.addColorStop(0, '#fff8d0');
  gold.addColorStop(0.55, '#f8d060');
  gold.addColorStop(1, '#c87838');
  pen.fillStyle = gold;
  pen.fillText('LUMEWAY', 218, 132);
  pen.font = 'bold 34px Georgia, serif';
  pen.lineWidth = 8;
  pen.strokeText('98', 368, 166);
  pen.fillStyle = '#ff9ac8';
  pen.fillText('98', 368, 166);
  pen.globalAlpha = 1;
}
