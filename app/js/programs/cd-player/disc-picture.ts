import { fillDisc } from '#lib/canvas.ts';

/** The printed side of each disc: its colours from the rim inwards, and the letters on it. */
const prints: Record<string, { colours: readonly [string, string, string]; letters: string }> = {
  playmoor_09_1998: { colours: ['#e86818', '#ffd040', '#802008'], letters: 'PM 9' },
  office_games_98: { colours: ['#3868a8', '#c8d8e8', '#183050'], letters: 'ОФ 98' },
  office_games_2: { colours: ['#388050', '#d0e8b8', '#103820'], letters: 'ОФ 2' },
};
const blank = { colours: ['#b8c0c8', '#e8ecf0', '#687078'], letters: '' } as const;

/** A disc in its tray, turned by an angle; without an id the tray is empty. */
export function paintDisc(context: CanvasRenderingContext2D, discId: string | undefined, angle: number): void {
  const { width, height } = context.canvas;
  const middle = width / 2;
  const ring = (radius: number, colour: string) => {
    fillDisc(context, colour, 0, 0, radius);
  };
  context.save();
  context.fillStyle = '#303030';
  context.fillRect(0, 0, width, height);
  context.translate(middle, height / 2);
  ring(middle - 2, '#1c1c1c');
  if (discId === undefined) {
    ring(5, '#484848');
    context.restore();
    return;
  }
  const { colours, letters } = prints[discId] ?? blank;
  context.rotate(angle);
  ring(middle - 3, '#d8dce4');
  ring(middle - 5, colours[0]);
  context.fillStyle = colours[1];
  context.beginPath();
  context.arc(0, 0, middle - 5, 0.15, Math.PI - 0.15);
  context.fill();
  context.fillStyle = colours[2];
  context.font = '11px "Orvane Interface"';
  context.textAlign = 'center';
  context.fillText(letters, 0, -middle * 0.45);
  // Light lies on it in two narrow wedges that stay where the lamp is.
  context.rotate(-angle);
  context.fillStyle = 'rgb(255 255 255 / 28%)';
  for (const side of [0.6, Math.PI + 0.6]) {
    context.beginPath();
    context.moveTo(0, 0);
    context.arc(0, 0, middle - 3, side, side + 0.35);
    context.fill();
  }
  ring(middle * 0.3, '#c8ccd4');
  ring(middle * 0.13, '#303030');
  context.restore();
}
