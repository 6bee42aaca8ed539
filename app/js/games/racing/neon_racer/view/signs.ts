import { pack } from '#kits/games/atlas.ts';

/** Firms of the city, by the shape of their signs. */
const wide = {
  lapsha: ['ЛАПША 24', '#ff4fa0', '#2a0618'],
  kino: ['КИНО «ЗАРЯ-2»', '#ffd23e', '#2a1a02'],
  shiny: ['ШИНЫ · НОЧЬЮ', '#ff7a2a', '#240c02'],
  radio: ['РАДИО 103,7', '#4fe8ff', '#02202a'],
  apteka: ['АПТЕКА', '#4dff9a', '#022416'],
  lombard: ['ЛОМБАРД «ДО УТРА»', '#ffe08a', '#241a04'],
  bilyard: ['БИЛЬЯРД', '#7dff5a', '#0a2404'],
  luna: ['ХИМЧИСТКА «ЛУНА»', '#b9a0ff', '#120a2a'],
  ryba: ['РЫБА И ЛЁД', '#6fd0ff', '#04182a'],
  pirogi: ['ПИРОГИ', '#ffb13e', '#2a1402'],
  vzlet: ['ОТЕЛЬ «ВЗЛЁТ»', '#ff5a5a', '#2a0404'],
  svet: ['СВЕТ И ПРОВОД', '#fff6a0', '#26220a'],
} as const;
const tall = {
  bar: ['БАР', '#ff3e88', '#26020f'],
  tango: ['ТАНГО', '#ff9a3e', '#261002'],
  otel: ['ОТЕЛЬ', '#5ad8ff', '#021a26'],
  sauna: ['БАНЯ', '#a0ff8a', '#0c2606'],
  foto: ['ФОТО', '#fff08a', '#262002'],
  disco: ['ДИСКО', '#d07aff', '#180426'],
} as const;
const boards = { left: '◀', right: '▶' } as const;

export type WideSign = keyof typeof wide;
export type TallSign = keyof typeof tall;
export const wideSigns = Object.keys(wide) as WideSign[];
export const tallSigns = Object.keys(tall) as TallSign[];

export const walkers = ['umbrella', 'smoker', 'couple'] as const;
type Walker = (typeof walkers)[number];
type Id = WideSign | TallSign | Walker | 'left' | 'right' | 'finish' | 'police' | 'glow';
export const signAtlas = pack<Id>(
  [
    ...wideSigns.map((id) => [id, 250, 62] as const),
    ...tallSigns.map((id) => [id, 62, 250] as const),
    ['left', 120, 62],
    ['right', 120, 62],
    ['finish', 500, 62],
    ['police', 60, 120],
    ...walkers.map((id) => [id, 60, 120] as const),
    ['glow', 62, 62],
  ],
  { name: 'neon', width: 1024, height: 1024, gap: 3 },
);

const tube = (pen: CanvasRenderingContext2D, text: string, x: number, y: number, colour: string, most: number) => {
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  pen.shadowColor = colour;
  pen.shadowBlur = 12;
  pen.fillStyle = colour;
  pen.fillText(text, x, y, most);
  pen.shadowBlur = 3;
  pen.fillStyle = '#ffffffc0';
  pen.fillText(text, x, y, most);
};

const paintPolice = (pen: CanvasRenderingContext2D) => {
  pen.fillStyle = '#1d2c52';
  pen.beginPath();
  pen.roundRect(16, 38, 28, 44, 8);
  pen.fill();
  pen.fillRect(19, 78, 9, 40);
  pen.fillRect(32, 78, 9, 40);
  pen.fillRect(40, 40, 14, 8);
  pen.fillStyle = '#e8b894';
  pen.beginPath();
  pen.arc(30, 26, 11, 0, 7);
  pen.fill();
  pen.fillStyle = '#24356a';
  pen.fillRect(17, 12, 26, 9);
  pen.fillStyle = '#dfe6f0';
  pen.fillRect(50, 34, 5, 14);
  pen.fillRect(16, 58, 28, 4);
  pen.fillStyle = '#ffd23e';
  pen.fillRect(36, 28, 9, 4);
};

/** People on their way home: dark, with the light of the signs along one edge. */
const paintWalker = (pen: CanvasRenderingContext2D, id: Walker) => {
  const person = (x: number, coat: string, edge: string, tall: number) => {
    const top = 118 - tall;
    pen.fillStyle = '#10121c';
    pen.fillRect(x - 7, top + tall * 0.6, 6, tall * 0.4);
    pen.fillRect(x + 2, top + tall * 0.6, 6, tall * 0.4);
    for (const [shift, colour] of [
      [-1.6, edge],
      [0, coat],
    ] as const) {
      pen.fillStyle = colour;
      pen.beginPath();
      pen.roundRect(x - 10 + shift, top + tall * 0.2, 20, tall * 0.5, 7);
      pen.fill();
      pen.beginPath();
      pen.arc(x + shift, top + tall * 0.11, tall * 0.095, 0, 7);
      pen.fill();
    }
    pen.fillStyle = '#c89878';
    pen.beginPath();
    pen.arc(x + 2, top + tall * 0.125, tall * 0.062, 0, 7);
    pen.fill();
  };
  if (id === 'couple') {
    person(18, '#3a2840', '#ff7ac8', 92);
    person(41, '#22364a', '#6fe0ff', 100);
    return;
  }
  person(30, id === 'smoker' ? '#3a3226' : '#28304a', id === 'smoker' ? '#ffb060' : '#7ad8ff', 96);
  if (id === 'smoker') {
    pen.fillStyle = '#ff7a2a';
    pen.fillRect(39, 35, 5, 3);
    return;
  }
  pen.fillStyle = '#8a2050';
  pen.beginPath();
  pen.ellipse(30, 24, 28, 20, 0, Math.PI, 0);
  pen.fill();
  pen.strokeStyle = '#ff8ac8';
  pen.lineWidth = 2;
  pen.stroke();
  pen.beginPath();
  pen.moveTo(42, 24);
  pen.lineTo(42, 62);
  pen.stroke();
};

export const paintSigns = (): HTMLCanvasElement =>
  signAtlas.paint((id, pen, width, height) => {
    if (id === 'glow') {
      const light = pen.createRadialGradient(31, 31, 0, 31, 31, 31);
      light.addColorStop(0, '#ffffffff');
      light.addColorStop(0.25, '#ffffff70');
      light.addColorStop(1, '#ffffff00');
      pen.fillStyle = light;
      pen.fillRect(0, 0, width, height);
      return;
    }
    if (id === 'police') {
      paintPolice(pen);
      return;
    }
    if (walkers.includes(id as Walker)) {
      paintWalker(pen, id as Walker);
      return;
    }
    if (id === 'left' || id === 'right') {
      pen.fillStyle = '#1a0a04';
      pen.fillRect(0, 0, width, height);
      pen.font = 'bold 52px Arial, sans-serif';
      for (const x of [30, 90]) tube(pen, boards[id], x, 34, '#ff8a2a', 60);
      return;
    }
    if (id === 'finish') {
      pen.fillStyle = '#07090f';
      pen.fillRect(0, 0, width, height);
      for (let tile = 0; tile < 12; tile++)
        for (const row of [0, 1]) {
          pen.fillStyle = (tile + row) % 2 ? '#f4f4f4' : '#15171d';
          pen.fillRect(tile * 9, row * 31, 9, 31);
          pen.fillRect(width - 9 - tile * 9, row * 31, 9, 31);
        }
      pen.font = 'bold 44px Arial, sans-serif';
      tube(pen, 'DUSKRUN', width / 2, 33, '#ff4fc0', 270);
      return;
    }
    const [text, colour, ground] = id in wide ? wide[id as WideSign] : tall[id as TallSign];
    pen.fillStyle = ground;
    pen.fillRect(0, 0, width, height);
    pen.strokeStyle = colour;
    pen.lineWidth = 4;
    pen.shadowColor = colour;
    pen.shadowBlur = 8;
    pen.strokeRect(6, 6, width - 12, height - 12);
    if (width > height) {
      pen.font = 'bold 34px Arial, sans-serif';
      tube(pen, text, width / 2, height / 2 + 2, colour, width - 28);
      return;
    }
    pen.font = 'bold 38px Arial, sans-serif';
    const step = (height - 40) / text.length;
    [...text].forEach((letter, at) => void tube(pen, letter, width / 2, 22 + step * (at + 0.5), colour, 44));
  });
