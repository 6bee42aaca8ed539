/*
 * Paints the surfaces of the zoo onto a canvas, each with a flat ground first and its marks over
 * it. The painters that scatter marks make their own generator from a fixed number, so a repaint
 * at the same size gives the same picture. Marks are placed by shares of the canvas but sized in
 * pixels, so a larger canvas shows them finer and sparser.
 */
import { rand } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';

/** Trodden straw on a grey floor. */
export const straw: TexturePainter = (pen, w, h) => {
  // The picture hangs on the order of the draws from g: one more or one fewer shifts every stroke
  // after it.
  const g = rand(41);
  pen.fillStyle = '#b3b4ad';
  pen.fillRect(0, 0, w, h);
  pen.lineWidth = 1;
  for (let stroke = 0; stroke < 500; stroke++) {
    const [x, y, a] = [g() * w, g() * h, g() * Math.PI];
    // The second draw happens only when the first fails, which makes half the strokes the first
    // colour and a quarter each of the others.
    pen.strokeStyle = g() < 0.5 ? '#cac8b8' : g() < 0.5 ? '#9e9e92' : '#c0bda8';
    pen.beginPath();
    pen.moveTo(x, y);
    pen.lineTo(x + 9 * Math.cos(a), y + 3 * Math.sin(a));
    pen.stroke();
  }
};

/**
 * The cracks come after the spots, so they lie over them.
 */
export const rock: TexturePainter = (pen, w, h) => {
  const g = rand(77);
  pen.fillStyle = '#8c8b88';
  pen.fillRect(0, 0, w, h);
  for (let spot = 0; spot < 90; spot++) {
    pen.fillStyle = g() < 0.5 ? 'rgba(70,70,70,0.25)' : 'rgba(170,168,160,0.25)';
    pen.beginPath();
    pen.ellipse(g() * w, g() * h, 6 + 18 * g(), 3 + 7 * g(), 0, 0, 2 * Math.PI);
    pen.fill();
  }
  pen.strokeStyle = 'rgba(50,50,52,0.5)';
  for (let crack = 0; crack < 8; crack++) {
    pen.lineWidth = 1 + 1.5 * g();
    let [x, y] = [g() * w, g() * h];
    pen.beginPath();
    pen.moveTo(x, y);
    for (let step = 0; step < 3; step++) {
      // A crack runs only to the right, 10 to 40 pixels a step, and strays at most 4 up or down.
      x += 10 + 30 * g();
      y += (g() - 0.5) * 8;
      pen.lineTo(x, y);
    }
    pen.stroke();
  }
};

export const foliage: TexturePainter = (pen, w, h) => {
  const g = rand(55);
  const greens = ['#4a5e54', '#34443d', '#566a5a', '#2c3a33'];
  pen.fillStyle = '#3e4f49';
  pen.fillRect(0, 0, w, h);
  for (let dot = 0; dot < 400; dot++) {
    // The index stays between 0 and 3 as long as g() stays below 1.
    pen.fillStyle = greens[Math.floor(4 * g())]!;
    pen.beginPath();
    pen.arc(g() * w, g() * h, 1.5 + 3 * g(), 0, 2 * Math.PI);
    pen.fill();
  }
};

/** An elephant's skin, almost white: its own colour comes from the drawing. */
export const hide: TexturePainter = (pen, w, h) => {
  const g = rand(63);
  pen.fillStyle = '#f2f0ee';
  pen.fillRect(0, 0, w, h);
  for (let patch = 0; patch < 70; patch++) {
    pen.fillStyle = g() < 0.5 ? 'rgba(120,100,96,0.1)' : 'rgba(255,255,255,0.22)';
    pen.beginPath();
    pen.ellipse(g() * w, g() * h, 8 + 26 * g(), 5 + 12 * g(), g() * 3, 0, 2 * Math.PI);
    pen.fill();
  }
  for (let fold = 0; fold < 420; fold++) {
    const [x, y, long] = [g() * w, g() * h, 8 + 26 * g()];
    pen.strokeStyle = `rgba(52,42,44,${0.1 + 0.22 * g()})`;
    pen.lineWidth = 0.6 + g();
    pen.beginPath();
    pen.moveTo(x, y);
    // The middle of a fold is pulled up to 4.5 pixels off its line and its end up to 2.5, so
    // hardly any is straight.
    pen.quadraticCurveTo(x + long / 2, y + (g() - 0.5) * 9, x + long, y + (g() - 0.5) * 5);
    pen.stroke();
  }
};

/** The badge on Harnel's jacket. */
export const badge: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#fbfbf4';
  pen.fillRect(0, 0, w, h);
  pen.fillStyle = '#d8402a';
  // The strip ends at 0.36 of the height, and the white name has its baseline at 0.28, inside it.
  pen.fillRect(0, 0, w, h * 0.36);
  pen.textAlign = 'center';
  pen.fillStyle = '#fff';
  pen.font = 'bold 20px Arial, "Liberation Sans", sans-serif';
  pen.fillText('ZEVVO', w / 2, h * 0.28);
  pen.fillStyle = '#203050';
  pen.font = 'bold 27px Arial, "Liberation Sans", sans-serif';
  pen.fillText('ХАРНЕЛ', w / 2, h * 0.78);
};
