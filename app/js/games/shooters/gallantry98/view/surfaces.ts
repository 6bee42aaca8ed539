import {
  blocksPatch,
  boards,
  col,
  dot,
  fill,
  grain,
  needles,
  type Pen,
  R,
  reseed,
  rr,
  size,
  stains,
  whole,
} from '#kits/games/surfaces.ts';

/** Bricks in running bond. */
export function blocks(
  pen: Pen,
  rows: number,
  perRow: number,
  [r, g, b]: readonly [number, number, number],
  jitter: number,
  mortar: string,
  h = size,
): void {
  pen.fillStyle = mortar;
  pen.fillRect(0, 0, size, h);
  const [bh, bw] = [h / rows, size / perRow];
  for (let row = 0; row < rows; row++) {
    for (let k = -1; k <= perRow; k++) {
      const v = rr(-jitter, jitter);
      pen.fillStyle = col(r + v, g + v, b + v);
      pen.fillRect(k * bw + (row % 2) * (bw / 2) + 1.5, row * bh + 1.5, bw - 3, bh - 3);
    }
  }
}

/** The emblem of a power that never was: a cogwheel with three teeth and an eye that is closed. */
function emblem(pen: Pen, x: number, y: number, across: number, colour: string): void {
  pen.save();
  pen.translate(x, y);
  pen.fillStyle = pen.strokeStyle = colour;
  pen.lineWidth = across * 0.11;
  pen.beginPath();
  pen.arc(0, 0, across * 0.27, 0, whole);
  pen.stroke();
  for (let tooth = 0; tooth < 3; tooth++) {
    pen.save();
    pen.rotate((tooth * whole) / 3);
    pen.fillRect(-across * 0.09, -across * 0.5, across * 0.18, across * 0.2);
    pen.restore();
  }
  pen.beginPath();
  pen.arc(0, -across * 0.05, across * 0.14, 0.3, Math.PI - 0.3);
  pen.lineWidth = across * 0.06;
  pen.stroke();
  pen.restore();
}

function courses(
  pen: Pen,
  height: number,
  widths: readonly [number, number],
  jitter: number,
  base: readonly [number, number, number],
  gap: number,
): void {
  for (let row = 0; row * height < size - 1; row++) {
    for (let x = -rr(0, 20); x < size; ) {
      const width = rr(...widths);
      const v = rr(-jitter, jitter);
      pen.fillStyle = col(base[0] + v, base[1] + v, base[2] + v);
      pen.fillRect(x + gap, row * height + gap, width - 2 * gap, height - 2 * gap);
      x += width;
    }
  }
}

const iron = (pen: Pen, x: number, y: number, r: number, colour: string) => {
  pen.fillStyle = colour;
  dot(pen, x, y, r);
};

/** Each surface by its name. */
export const MAKERS: Readonly<Record<string, (pen: Pen) => void>> = {
  cobble(pen) {
    fill(pen, '#4a4640');
    for (let row = 0; row < 10; row++) {
      for (let k = 0; k < 9; k++) {
        const g = rr(95, 140);
        pen.fillStyle = col(g, 0.96 * g, 0.9 * g);
        const [rx, ry] = [rr(5.5, 6.8), rr(4.5, 5.6)];
        dot(pen, 14.2 * k + (row % 2) * 7 + 7, 12.8 * row + 6.4, rx, ry, R());
      }
    }
    grain(pen, size, size, 14);
    stains(pen, size, size, 10, 'rgba(30,26,20,0.3)');
  },
  stone(pen) {
    fill(pen, '#5a5650');
    courses(pen, 21.3, [18, 34], 18, [150, 144, 130], 1.5);
    grain(pen, size, size, 16);
    stains(pen, size, size, 10, 'rgba(60,70,40,0.25)');
  },
  castle(pen) {
    fill(pen, '#6a645a');
    courses(pen, 25.6, [22, 40], 14, [140, 134, 120], 2);
    grain(pen, size, size, 18);
    stains(pen, size, size, 16, 'rgba(40,40,30,0.3)', 8, 26);
  },
  rock(pen) {
    fill(pen, '#6a665e');
    grain(pen, size, size, 30, 1.6);
    pen.strokeStyle = 'rgba(40,38,34,0.55)';
    for (let crack = 0; crack < 18; crack++) {
      pen.lineWidth = rr(1, 2);
      let [x, y] = [R() * size, R() * size];
      pen.beginPath();
      pen.moveTo(x, y);
      for (let part = 0; part < 4; part++) {
        x += rr(-14, 14);
        y += rr(-14, 14);
        pen.lineTo(x, y);
      }
      pen.stroke();
    }
  },
  plaster(pen) {
    fill(pen, '#c8b89a');
    grain(pen, size, size, 14, 1.5);
    for (let at = 0; at < 5; at++) blocksPatch(pen, 110 * R(), 110 * R(), rr(10, 26), rr(8, 18));
    stains(pen, size, size, 12, 'rgba(90,70,50,0.25)');
    pen.fillStyle = 'rgba(60,50,40,0.25)';
    pen.fillRect(0, 112, size, 16);
  },
  logs(pen) {
    fill(pen, '#5a4430');
    for (let at = 0; at < 8; at++) {
      const round = pen.createLinearGradient(0, at * 16, 0, at * 16 + 16);
      round.addColorStop(0, '#3a2a1c');
      round.addColorStop(0.3, col(rr(110, 130), rr(84, 96), rr(56, 66)));
      round.addColorStop(0.8, '#5a4430');
      round.addColorStop(1, '#2a1e14');
      pen.fillStyle = round;
      pen.fillRect(0, at * 16, size, 16);
    }
    grain(pen, size, size, 16, 0.6);
  },
  rooftile(pen) {
    fill(pen, '#5a2a1c');
    for (let row = 0; row < 10; row++) {
      for (let k = -1; k < 8; k++) {
        const v = rr(-14, 14);
        const shade = pen.createLinearGradient(0, 12.8 * row, 0, 12.8 * row + 12.8);
        shade.addColorStop(0, col(150 + v, 70 + v, 48 + v));
        shade.addColorStop(1, col(100 + v, 44 + v, 30 + v));
        pen.fillStyle = shade;
        pen.fillRect(16 * k + (row % 2) * 8 + 0.5, 12.8 * row, 15, 12.3);
      }
    }
    grain(pen, size, size, 10);
    stains(pen, size, size, 10, 'rgba(40,50,30,0.3)');
  },
  tiles(pen) {
    fill(pen, '#3a3a36');
    for (let r = 0; r < 8; r++) {
      for (let k = 0; k < 8; k++) {
        const g = (r + k) % 2 ? rr(160, 185) : rr(70, 90);
        pen.fillStyle = col(g, 0.96 * g, 0.88 * g);
        pen.fillRect(16 * k + 0.5, 16 * r + 0.5, 15, 15);
      }
    }
    grain(pen, size, size, 10);
    stains(pen, size, size, 8, 'rgba(50,40,30,0.3)');
  },
  crate(pen) {
    fill(pen, '#8a7448');
    for (let k = 0; k < 6; k++) {
      pen.fillStyle = col(rr(130, 160), rr(104, 124), rr(64, 80));
      pen.fillRect(4, 4 + 20 * k, 120, 18);
    }
    pen.fillStyle = '#5a4428';
    for (const [x, y, w, h] of [
      [0, 0, 128, 6],
      [0, 122, 128, 6],
      [0, 0, 6, 128],
      [122, 0, 6, 128],
    ] as const)
      pen.fillRect(x, y, w, h);
    pen.save();
    pen.translate(64, 64);
    pen.rotate(0.78);
    pen.fillRect(-90, -4, 180, 8);
    pen.restore();
    letters(pen, 'WH 1943', 64, 44, 'bold 14px Arial', 'rgba(20,20,20,0.75)');
    grain(pen, size, size, 12, 0.5);
  },
  door(pen) {
    fill(pen, '#4a3220');
    boards(pen, 6, [90, 60, 36], [110, 72, 46]);
    pen.strokeStyle = 'rgba(20,12,6,0.8)';
    pen.lineWidth = 4;
    pen.strokeRect(10, 10, 108, 50);
    pen.strokeRect(10, 68, 108, 50);
    pen.fillStyle = '#b09040';
    pen.fillRect(100, 62, 10, 6);
    grain(pen, size, size, 12, 0.5);
  },
  metaldoor(pen) {
    fill(pen, '#4e5448');
    grain(pen, size, size, 10, 0.6);
    pen.strokeStyle = 'rgba(20,24,18,0.8)';
    pen.lineWidth = 3;
    pen.strokeRect(6, 6, 116, 116);
    for (const x of [14, 114]) for (const y of [20, 64, 108]) iron(pen, x, y, 3, '#2a2e26');
    stains(pen, size, size, 14, 'rgba(120,70,40,0.35)', 3, 12);
    pen.fillStyle = '#1a1a1a';
    pen.fillRect(96, 58, 18, 8);
  },
  gate(pen) {
    fill(pen, '#3a2a1a');
    boards(pen, 8, [70, 48, 30], [90, 60, 38]);
    pen.fillStyle = '#202020';
    pen.fillRect(0, 20, 128, 10);
    pen.fillRect(0, 96, 128, 10);
    for (let k = 0; k < 8; k++) for (const y of [25, 101]) iron(pen, 16 * k + 8, y, 2.5, '#5a5a5a');
    grain(pen, size, size, 12, 0.5);
  },
  bars(pen) {
    pen.fillStyle = '#34363a';
    for (let k = 0; k < 7; k++) pen.fillRect(6 + k * 18, 0, 7, size);
    pen.fillRect(0, 14, size, 8);
    pen.fillRect(0, 62, size, 8);
    pen.fillRect(0, 108, size, 8);
  },
  sandbag(pen) {
    fill(pen, '#6a5e44');
    for (let row = 0; row < 5; row++) {
      for (let k = -1; k <= 3; k++) {
        const [x, y] = [40 * k + (row % 2) * 20, 25.6 * row];
        const v = rr(-12, 12);
        const round = pen.createRadialGradient(x + 20, y + 10, 2, x + 20, y + 12, 24);
        round.addColorStop(0, col(168 + v, 150 + v, 110 + v));
        round.addColorStop(1, col(92 + v, 80 + v, 56 + v));
        pen.fillStyle = round;
        dot(pen, x + 20, y + 12.8, 19, 11.5);
      }
    }
    grain(pen, size, size, 12, 0.5);
  },
  banner(pen) {
    fill(pen, '#a01818');
    grain(pen, size, size, 12, 0.6);
    pen.fillStyle = '#e8e0d0';
    dot(pen, 64, 44, 30);
    emblem(pen, 64, 44, 40, '#141414');
    pen.fillStyle = 'rgba(0,0,0,0.25)';
    for (let x = 0; x < size; x += 12) pen.fillRect(x, 0, 2, size);
    pen.fillStyle = '#d8c060';
    pen.fillRect(0, 118, size, 10);
  },
  poster(pen) {
    fill(pen, '#d8c898');
    pen.fillStyle = '#1a1a1a';
    pen.beginPath();
    pen.moveTo(40, 110);
    pen.lineTo(64, 38);
    pen.lineTo(88, 110);
    pen.fill();
    dot(pen, 64, 36, 14);
    letters(pen, 'FEIND', 64, 18, 'bold 15px Arial', '#b02020');
    letters(pen, 'HÖRT MIT!', 64, 124, 'bold 12px Arial', '#e8e0c8');
    grain(pen, size, size, 16);
  },
  mapboard(pen) {
    fill(pen, '#cfc6a4');
    pen.strokeStyle = 'rgba(80,110,160,0.8)';
    pen.lineWidth = 3;
    pen.beginPath();
    pen.moveTo(0, 90);
    pen.bezierCurveTo(40, 70, 70, 110, 128, 80);
    pen.stroke();
    pen.strokeStyle = 'rgba(60,60,60,0.6)';
    pen.lineWidth = 1;
    for (let at = 16; at < size; at += 16) {
      pen.strokeRect(at, -1, 0, 130);
      pen.strokeRect(-1, at, 130, 0);
    }
    pen.strokeStyle = '#b02020';
    pen.lineWidth = 2;
    for (let at = 0; at < 6; at++) {
      pen.beginPath();
      pen.moveTo(rr(10, 118), rr(10, 70));
      pen.lineTo(rr(10, 118), rr(10, 70));
      pen.stroke();
    }
    pen.fillStyle = '#2a4a8a';
    for (let at = 0; at < 5; at++) pen.fillRect(rr(10, 110), rr(10, 110), 6, 6);
    grain(pen, size, size, 10);
  },
  leaves(pen) {
    pen.strokeStyle = 'rgba(60,45,30,1)';
    pen.lineWidth = 2;
    for (let at = 0; at < 560; at++) {
      const [x, y] = [64 + (R() - 0.5) * 118 * Math.sqrt(R()), 60 + (R() - 0.5) * 112 * Math.sqrt(R())];
      pen.fillStyle = col(rr(60, 120), rr(90, 145), rr(30, 60));
      dot(pen, x, y, rr(2, 4.5), rr(1.2, 2.5), 3 * R());
    }
    for (let at = 0; at < 5; at++) {
      pen.beginPath();
      pen.moveTo(64, 128);
      pen.lineTo(64 + rr(-50, 50), rr(20, 90));
      pen.stroke();
    }
  },
  pine: (pen) => needles(pen, false),
  snowpine: (pen) => needles(pen, true),
  wire(pen) {
    pen.strokeStyle = 'rgba(110,105,100,1)';
    pen.lineWidth = 1.3;
    for (let k = 0; k < 6; k++) {
      pen.beginPath();
      for (let x = 0; x <= size; x += 4) pen.lineTo(x, 20 + 18 * k + 6 * Math.sin(0.4 * x + k));
      pen.stroke();
    }
    for (let at = 0; at < 60; at++) {
      const [x, y] = [size * R(), 14 + 18 * Math.floor(6 * R())];
      pen.beginPath();
      pen.moveTo(x - 3, y - 3);
      pen.lineTo(x + 3, y + 3);
      pen.moveTo(x + 3, y - 3);
      pen.lineTo(x - 3, y + 3);
      pen.stroke();
    }
    pen.strokeStyle = 'rgba(70,56,40,1)';
    pen.lineWidth = 5;
    pen.strokeRect(2, -4, 0, 140);
    pen.strokeRect(126, -4, 0, 140);
  },

  // ── Plainer ones ──
  planks(pen) {
    fill(pen, '#8a8478');
    boards(pen, 6, [190, 182, 168], [226, 216, 198], false);
    pen.fillStyle = 'rgba(60,50,40,0.7)';
    for (let k = 0; k < 6; k++) for (const x of [6, 122]) dot(pen, x, k * 21.3 + 10, 1.4);
    grain(pen, size, size, 20, 0.5);
  },
  floor(pen) {
    fill(pen, '#3a2a1c');
    boards(pen, 8, [112, 82, 52], [140, 104, 68], false);
    pen.fillStyle = '#3a2a1c';
    for (let k = 0; k < 8; k++) pen.fillRect((k * 53) % 128, k * 16, 2, 16);
    grain(pen, size, size, 16, 0.5);
  },
  metal(pen) {
    fill(pen, '#e4e4e0');
    grain(pen, size, size, 12, 1.2);
    stains(pen, size, size, 10, 'rgba(110,80,50,0.22)', 4, 14);
    pen.strokeStyle = 'rgba(40,40,40,0.3)';
    pen.strokeRect(1, 1, 126, 126);
  },
  cloth(pen) {
    fill(pen, '#e8e8e4');
    pen.fillStyle = 'rgba(0,0,0,0.07)';
    for (let at = 0; at < size; at += 4) {
      pen.fillRect(at, 0, 2, size);
      pen.fillRect(0, at, size, 2);
    }
    grain(pen, size, size, 8);
  },
  canvas(pen) {
    MAKERS.cloth!(pen);
    stains(pen, size, size, 12, 'rgba(60,60,30,0.2)');
  },
  concrete(pen) {
    fill(pen, '#8e8e88');
    grain(pen, size, size, 16, 1.4);
    pen.fillStyle = 'rgba(50,50,48,0.4)';
    pen.fillRect(0, 0, size, 2);
    pen.fillRect(0, 64, size, 1);
    stains(pen, size, size, 14, 'rgba(50,50,40,0.22)');
  },
  brick(pen) {
    blocks(pen, 12, 5, [146, 78, 58], 16, '#8a8074');
    grain(pen, size, size, 14);
    stains(pen, size, size, 8, 'rgba(30,26,22,0.3)');
  },
  whitewall(pen) {
    fill(pen, '#dcd8cc');
    grain(pen, size, size, 10, 1.6);
    stains(pen, size, size, 8, 'rgba(110,100,80,0.2)');
    pen.fillStyle = 'rgba(70,60,50,0.25)';
    pen.fillRect(0, 116, size, 12);
  },
  timber(pen) {
    MAKERS.whitewall!(pen);
    pen.fillStyle = '#4a3222';
    for (const [x, y, w, h] of [
      [0, 0, 128, 9],
      [0, 62, 128, 8],
      [0, 0, 8, 128],
      [60, 0, 8, 128],
    ] as const)
      pen.fillRect(x, y, w, h);
    pen.save();
    pen.translate(34, 98);
    pen.rotate(0.85);
    pen.fillRect(-38, -4, 76, 8);
    pen.restore();
    grain(pen, size, size, 8, 0.6);
  },
  snowroof(pen) {
    fill(pen, '#e4e8f0');
    grain(pen, size, size, 10, 2);
  },
  slate(pen) {
    blocks(pen, 10, 7, [88, 92, 102], 12, '#34363c');
    grain(pen, size, size, 12);
  },
  bark(pen) {
    fill(pen, '#4a3a2a');
    pen.fillStyle = 'rgba(20,14,8,0.5)';
    for (let at = 0; at < 60; at++) pen.fillRect(R() * size, R() * size, rr(1, 3), rr(10, 40));
    grain(pen, size, size, 20, 0.6);
  },
  ground(pen) {
    fill(pen, '#e8e8e8');
    grain(pen, size, size, 26, 0.7);
    pen.strokeStyle = 'rgba(255,255,255,0.35)';
    for (let at = 0; at < 240; at++) {
      const [x, y] = [R() * size, R() * size];
      pen.strokeStyle = R() < 0.5 ? 'rgba(255,255,255,0.3)' : 'rgba(0,0,0,0.16)';
      pen.beginPath();
      pen.moveTo(x, y);
      pen.lineTo(x + rr(-2, 2), y - rr(2, 6));
      pen.stroke();
    }
  },
  spot(pen) {
    const soft = pen.createRadialGradient(64, 64, 0, 64, 64, 63);
    soft.addColorStop(0, 'rgba(255,255,255,1)');
    soft.addColorStop(0.45, 'rgba(255,255,255,0.5)');
    soft.addColorStop(1, 'rgba(255,255,255,0)');
    pen.fillStyle = soft;
    pen.fillRect(0, 0, size, size);
  },
  water(pen) {
    fill(pen, '#c8d4d8');
    grain(pen, size, size, 26, 1.4);
  },
};

function letters(pen: Pen, text: string, x: number, y: number, font: string, colour: string): void {
  Object.assign(pen, { font, fillStyle: colour, textAlign: 'center', textBaseline: 'alphabetic' });
  pen.fillText(text, x, y);
}

const made = new Map<string, HTMLCanvasElement>();

/** Painted once, however many missions use it. */
export function surface(name: string): HTMLCanvasElement {
  let canvas = made.get(name);
  if (!canvas) {
    canvas = Object.assign(document.createElement('canvas'), { width: size, height: size });
    reseed(name);
    MAKERS[name]!(canvas.getContext('2d', { willReadFrequently: true })!);
    made.set(name, canvas);
  }
  return canvas;
}

export function signTexture(text: string): HTMLCanvasElement {
  const canvas = Object.assign(document.createElement('canvas'), { width: 256, height: 64 });
  const pen = canvas.getContext('2d', { willReadFrequently: true })!;
  pen.fillStyle = '#e8e0c8';
  pen.fillRect(0, 0, 256, 64);
  pen.strokeStyle = '#1a1a1a';
  pen.lineWidth = 5;
  pen.strokeRect(3, 3, 250, 58);
  let points = 28;
  const set = () => (pen.font = `bold ${points}px "Times New Roman", serif`);
  for (set(); pen.measureText(text).width > 236 && points > 10; set()) points--;
  Object.assign(pen, { fillStyle: '#141414', textAlign: 'center', textBaseline: 'middle' });
  pen.fillText(text, 128, 33);
  grain(pen, 256, 64, 14);
  return canvas;
}
