type Pen = CanvasRenderingContext2D;

// Pictures that stand over the pages of a story.

/** The throne in the night, and a beam that has moved on by `step`. */
export function paintThrone(pen: Pen, step: number): void {
  pen.fillStyle = '#0e2440';
  pen.fillRect(300, 300, pen.canvas.width - 300, 140);
  pen.fillStyle = 'rgba(232,228,200,0.22)';
  for (let i = 0; i < 6; i++) pen.fillRect(560 - 40 * step + (i % 2 ? 10 : 0), 312 + 18 * i, 70 - 9 * i, 3);
  const shape = (colour: string, ...points: [number, number][]) => {
    pen.fillStyle = colour;
    pen.beginPath();
    for (const [x, y] of points) pen.lineTo(x, y);
    pen.closePath();
    pen.fill();
  };
  shape('#070a14', [0, 440], [0, 236], [250, 236], [330, 440]);
  pen.fillStyle = '#c8ccd8';
  for (let column = 0; column < 5; column++) pen.fillRect(24 + 44 * column, 150, 12, 86);
  pen.fillRect(16, 140, 200, 10);
  pen.fillRect(110, 196, 26, 40);
  pen.beginPath();
  pen.arc(123, 196, 13, Math.PI, 0);
  pen.fill();
  shape('rgba(200,215,255,0.35)', [123, 236], [250, 236], [620 - 90 * step, 116 + 18 * step]);
}

const painters: Readonly<Record<string, (pen: Pen, time: number) => void>> = {
  throne: (pen, time) => {
    pen.fillStyle = '#101830';
    pen.fillRect(0, 0, 800, 440);
    paintThrone(pen, (time * 0.2) % 5);
  },
};

/** Paints a picture of 800 × 440 into a box. */
export function paintPicture(
  pen: Pen,
  id: string,
  time: number,
  [x, y, w, h]: readonly [number, number, number, number],
): void {
  const painter = painters[id];
  if (!painter) return;
  pen.save();
  pen.beginPath();
  pen.rect(x, y, w, h);
  pen.clip();
  pen.translate(x, y - (w * 0.55 - h) / 2);
  pen.scale(w / 800, w / 800);
  painter(pen, time);
  pen.restore();
}
