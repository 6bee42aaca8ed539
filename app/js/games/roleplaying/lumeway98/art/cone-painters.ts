import {
  at,
  book,
  type ConePainter,
  chest,
  curtains,
  gear,
  gem,
  ground,
  look,
  rose,
  scatter,
  turn,
  vapour,
  whole,
  zigzag,
} from './cone-kit.ts';

/** The 58 standard cones are painted whenever they are shown. */
export const CONE_PAINTERS: Record<string, ConePainter> = {
  irreplaceable(k) {
    k.sky(['#2c1448', '#6a2c58', '#c8788a']);
    k.glow(50, 56, 46, 'rgba(255,200,150,0.45)');
    k.poly('#241038', [8, 140, 14, 42, 34, 18, 68, 18, 88, 44, 94, 140]);
    k.poly('#341a4c', [16, 140, 22, 48, 38, 26, 64, 26, 80, 50, 86, 140]);
    k.ell('#e86830', 51, 40, 5.5, 5.5);
    k.ell('#fff4b0', 51, 40, 2.6, 2.6);
    k.poly('#4a2a64', [12, 86, 34, 72, 42, 92, 18, 112]);
    k.poly('#4a2a64', [88, 84, 66, 72, 58, 92, 82, 112]);
    scatter(18, 2, [8, 12, 84, 116], (x, y, i) => k.ell(i % 2 ? '#ffd8b0' : '#ffffff', x, y, 1.1, 1.1));
    k.front();
    k.bust(look('pellin'), 50, 94, 62);
    k.twinkle(28, 54, 4, '#fff0c0');
    k.twinkle(74, 48, 3.2, '#ffe0b8');
  },
  inname(k) {
    k.sky(['#0c0820', '#241448', '#48286c']);
    k.stars(28, 4, 4, 96, '#d8c8f8');
    k.ring('#f0c860', 52, 44, 34, 9, 1.4, -0.32);
    k.ell('#08040f', 52, 44, 18, 18);
    k.ring('#a868f0', 52, 44, 22, 22, 1.6);
    for (let i = 0; i < 6; i++) gem(k, 12 + 15 * i, 26 + (i % 3) * 24, 4.6, '#6a4ab0', '#c8a8f8');
    k.front();
    k.bust(look('grevald'), 46, 98, 66);
    k.line('#3a2440', [66, 62, 76, 128], 2.6);
    k.glow(66, 60, 10, 'rgba(180,120,250,0.58)');
    k.ell('#a870e8', 66, 60, 4.4, 4.4);
    k.twinkle(66, 60, 7, '#f0e0ff');
  },
  sleepdead(k) {
    k.sky(['#1c3a78', '#4a80c0', '#a8d0f0']);
    for (let i = 0; i < 5; i++) {
      const [x, tilt] = [14 + 18 * i, (i - 2) * 0.14];
      for (const [colour, width] of [
        ['#98c8f0', 2.4],
        ['#ffffff', 0.9],
      ] as const)
        k.line(colour, [x, 18, x + 30 * tilt, 118], width);
      k.poly('#f0c860', [x - 4, 24, x + 4, 24, x, 14]);
    }
    k.cloud('#e8f4ff', 18, 128, 15);
    k.cloud('#ffffff', 80, 130, 17);
    k.front();
    k.bust(look('swiftan'), 50, 92, 64);
    scatter(10, 12, whole, (x, y) => k.twinkle(x, y, 2.4, '#ffffff'));
  },
  timewaits(k) {
    k.sky(['#0c4448', '#2c8078', '#90d8c0']);
    for (let i = 0; i < 12; i++) k.ring('rgba(220,255,240,0.6)', 50, 52, 10 + 4 * i, 6 + 2.4 * i, 0.6);
    ground(k, '#1c5c54', 106);
    for (const [x, y] of [
      [20, 116],
      [78, 114],
      [36, 126],
    ] as const) {
      k.ell('#58b080', x, y, 10, 4);
      k.ell('#f090b8', x, y - 3, 3.4, 4.4);
      k.ell('#ffd0e4', x, y - 4, 1.5, 2.6);
    }
    k.front();
    k.bust(look('mirrel'), 50, 90, 62);
    k.ell('#a8f8d8', 72, 52, 6, 6);
    k.twinkle(72, 52, 5, '#ffffff');
  },
  aeonfall(k) {
    k.sky(['#3a0820', '#901c30', '#e06038']);
    k.stars(22, 40, 2, 70, '#ffd8a0');
    k.glow(50, 56, 40, 'rgba(255,160,70,0.5)');
    k.ell('#f08840', 50, 56, 26, 26);
    k.ell('#2c0818', 50, 56, 20, 20);
    for (let i = 0; i < 2; i++) {
      const points = Array.from({ length: 8 }, (_, p) => {
        const [angle, r] = [(p / 8) * turn + i * (turn / 8), p % 2 ? 4 : 17];
        return [50 + Math.cos(angle) * r, 56 + Math.sin(angle) * r];
      }).flat();
      k.poly('#f8d060', points);
    }
    k.front();
    for (const [x, y] of [
      [0, 0],
      [100, 0],
      [0, 112],
      [100, 112],
    ] as const) {
      const [tx, ty] = [x + (50 - x) * 0.62, y + (56 - y) * 0.62];
      k.poly('#5c1428', [x, y + (y ? -16 : 16), x + (x ? -20 : 20), y, tx, ty]);
      k.line('#ffb050', [x, y + (y ? -16 : 16), tx, ty], 1.1);
    }
    k.poly('#200610', [0, 118, 12, 108, 24, 120, 38, 110, 52, 122, 68, 109, 82, 120, 100, 110, 100, 140, 0, 140]);
  },
  cruising(k) {
    k.sky(['#061030', '#102c68', '#2850a0']);
    k.stars(36, 41, 4, 120, '#e0ecff');
    k.ring('#78a8f0', 50, 70, 40, 14, 1.4, -0.45);
    k.ring('#a8ccff', 50, 70, 30, 10, 1, -0.45);
    k.front();
    k.poly('#ffffff', [82, 24, 52, 60, 62, 66, 36, 92, 44, 98, 22, 116, 34, 88, 26, 82, 48, 58, 40, 52]);
    k.poly('#70d8f8', [82, 24, 52, 60, 62, 66, 48, 70, 44, 58]);
    k.twinkle(82, 24, 8, '#ffffff');
    k.twinkle(24, 112, 5, '#c8f0ff');
  },
  texture(k) {
    k.sky(['#24104c', '#5a3c98', '#a878d0']);
    for (let i = 0; i < 7; i++) gem(k, 14 + 12 * i, 26 + (i % 3) * 28, 6, i % 2 ? '#5878e0' : '#9050d0', '#ffffff');
    k.front();
    k.shape('#b888f8', '#ffffff', [50, 46, 78, 66, 68, 106, 32, 106, 22, 66], 1.4);
    k.poly('#e0c8ff', [50, 46, 78, 66, 50, 74]);
    k.poly('#8858d8', [22, 66, 50, 74, 32, 106]);
    k.poly('#a070e8', [50, 74, 68, 106, 32, 106]);
    k.twinkle(62, 58, 7, '#ffffff');
  },
  solitary(k) {
    k.sky(['#1c0c34', '#4a2470', '#7a48a0']);
    k.stars(24, 43, 4, 84, '#e8d0ff');
    k.poly('#180a2c', [20, 118, 80, 118, 88, 140, 12, 140]);
    k.front();
    k.shape(
      'rgba(220,240,255,0.35)',
      '#e0f0ff',
      [42, 26, 58, 26, 58, 42, 68, 62, 68, 116, 32, 116, 32, 62, 42, 42],
      1.4,
    );
    k.rect('#e070c0', 33, 84, 34, 31);
    k.rect('#70c8f0', 33, 72, 34, 12);
    scatter(8, 9, [38, 24, 24, 56], (x, y) => k.ring('rgba(255,255,255,0.8)', x, y, 2.2, 2.2, 0.6));
    k.rect('#e8c050', 39, 17, 22, 9);
    k.rect('#fff0a8', 39, 17, 22, 2);
  },
  calculus(k) {
    k.sky(['#080c24', '#18245c', '#2c4890']);
    for (const r of [38, 28]) k.ring('#6890e0', 50, 66, r, r, 0.8);
    for (const angle of [-0.55, 0.55]) k.ring('#90b8f8', 50, 66, 36, 14, 0.9, angle);
    k.front();
    gear(k, '#c8a048', '#fff0b0', 50, 66, 12, 16, 8);
    k.ell('#70e0f8', 50, 66, 5, 5);
    k.twinkle(50, 66, 8, '#ffffff');
    for (let i = 0; i < 6; i++)
      k.ell('#f8d060', 50 + Math.cos((i * Math.PI) / 3) * 28, 66 + Math.sin((i * Math.PI) / 3) * 28, 2.2, 2.2);
  },
  curtain(k) {
    k.sky(['#1c0830', '#4a1c60', '#803c88']);
    k.stars(26, 45, 6, 110, '#f0c8ff');
    curtains(k, '#b8305c', '#7a1c44');
    k.front();
    k.shape('#d090f8', '#ffffff', [50, 44, 68, 66, 50, 96, 32, 66], 1.3);
    k.poly('#f4e0ff', [50, 44, 50, 66, 32, 66]);
    k.poly('#a858e0', [50, 66, 68, 66, 50, 96]);
    k.twinkle(58, 56, 9, '#ffffff');
  },
  elationbless(k) {
    k.sky(['#4c0c48', '#b02880', '#f080a8']);
    scatter(14, 46, whole, (x, y, i) =>
      gem(k, x, y, 3.4, ['#f8d860', '#70e0f0', '#ffffff'][i % 3]!, 'rgba(255,255,255,0.5)'),
    );
    k.front();
    k.poly('#d8a030', [26, 60, 74, 60, 66, 92, 54, 100, 54, 116, 68, 122, 32, 122, 46, 116, 46, 100, 34, 92]);
    k.poly('#fff0a0', [31, 64, 38, 64, 42, 92, 38, 90]);
    k.ell('#f090c8', 50, 60, 24, 5);
    const mask = (x: number, fill: string, ink: string, slant: number, smile: number) => {
      k.ell(fill, x, 44, 13, 16, slant);
      for (const eye of [-5, 5]) k.ell(ink, x + eye, 40, 2.6, 1.9);
      k.line(ink, [x - 6, 50 - smile, x, 50 + smile, x + 6, 50 - smile], 1.6);
    };
    mask(36, '#ffffff', '#3a1c38', -0.2, 3);
    mask(64, '#3a1c38', '#ffffff', 0.2, -3);
  },
  dayone(k) {
    k.sky(['#58a8e8', '#98d0f8', '#e8f8ff']);
    k.ring('#ffffff', 50, 66, 40, 54, 2.4);
    scatter(8, 51, [10, 8, 80, 40], (x, y) => k.twinkle(x, y, 2.8, '#ffffff'));
    k.front();
    k.bust(look('wrenna'), 50, 92, 64);
    k.rect('#2c2c3c', 34, 116, 32, 19);
    k.rect('#e8e8f0', 34, 116, 32, 5);
    k.ell('#181c28', 50, 127, 7.4, 7.4);
    k.ell('#70d8f8', 50, 127, 5, 5);
    k.twinkle(60, 117, 5, '#ffffff');
  },
  silence(k) {
    k.sky(['#041c20', '#0c3c3c', '#1c6058']);
    for (let i = 0; i < 16; i++) {
      const x = 6 + 6 * i;
      k.line('#0a2c2c', [x + 4, 0, x - 4, 140], 1.8);
      if (i % 3 === 0) k.ell('#48a080', x, 30 + ((i * 17) % 70), 3, 1.5, 0.5);
    }
    k.glow(50, 60, 44, 'rgba(120,240,200,0.38)');
    k.front();
    k.bust(look('rhaniel'), 48, 94, 64);
    k.line('#d8c890', [18, 126, 84, 24], 2.2);
    k.poly('#a0f8d8', [84, 24, 76, 30, 80, 38, 90, 14]);
  },
  moles(k) {
    k.sky(['#2c1c14', '#6a4a2c', '#a87848']);
    ground(k, '#3c2818', 100);
    chest(k, 104);
    k.front();
    k.bust(look('tibbet'), 50, 98, 58);
    k.twinkle(24, 60, 5, '#fff0a8');
    k.twinkle(78, 48, 4, '#ffe080');
  },
  birthself(k) {
    k.sky(['#100c30', '#302c6c', '#5c4c98']);
    k.ell('#181438', 46, 64, 36, 48);
    k.ring('#e8c050', 46, 64, 36, 48, 3);
    k.bust(look('vessmark'), 44, 68, 42, { alpha: 0.55, flip: true });
    k.front();
    k.bust(look('vessmark'), 56, 96, 60);
    for (let i = 0; i < 5; i++) k.line('rgba(232,200,255,0.7)', [14 + i * 18, 0, 14 + i * 18, 22 + (i % 3) * 9], 0.7);
  },
  shared(k) {
    k.sky(['#3c4c60', '#6c8098', '#a8b8c8']);
    k.rect('#5a4030', 11, 11, 78, 82);
    k.rect('#b8d8f0', 14, 14, 72, 76);
    k.cloud('#f0f8ff', 34, 40, 11);
    k.rect('#5a4030', 48, 14, 4, 76);
    k.rect('#5a4030', 14, 50, 72, 4);
    k.front();
    k.bust(look('ilyena'), 36, 96, 56);
    k.bust(look('pellin'), 68, 102, 48);
    k.ell('#f878a0', 50, 74, 2.6, 2.6);
    k.ell('#f878a0', 54, 74, 2.6, 2.6);
    k.poly('#f878a0', [47.8, 75, 56.2, 75, 52, 81]);
  },
  eyesprey(k) {
    k.sky(['#080a1c', '#1c1c44', '#34386c']);
    k.stars(20, 56, 6, 70, '#b8c8f0');
    scatter(10, 57, whole, (x, y) => k.ell('#48e0c8', x, y, 0.9, 0.9));
    k.front();
    k.bust(look('fennick'), 50, 92, 64);
    k.poly('#2ae0c8', [6, 70, 20, 64, 18, 76]);
    k.poly('#2ae0c8', [94, 70, 80, 64, 82, 76]);
  },
  kinstead(k) {
    k.sky(['#38588c', '#80a8d0', '#d8ecf8']);
    scatter(18, 58, whole, (x, y) => {
      for (const a of [0, 1.05, 2.1])
        k.line(
          '#ffffff',
          [x - Math.cos(a) * 2.4, y - Math.sin(a) * 2.4, x + Math.cos(a) * 2.4, y + Math.sin(a) * 2.4],
          0.6,
        );
    });
    ground(k, '#f0f8ff', 114);
    k.front();
    k.bust(look('haldor'), 36, 88, 58);
    k.bust(look('sellwyn'), 68, 98, 50);
    gem(k, 50, 24, 12, '#4888e0', '#ffffff');
  },
  planetary(k) {
    k.sky(['#0c0828', '#2c2068', '#5840a0']);
    k.stars(34, 59, 4, 96, '#fff0c8');
    k.ell('#f0a848', 30, 36, 16, 16);
    k.ell('#f8c878', 26, 31, 7, 4, -0.4);
    k.ring('#f8e0a0', 30, 36, 26, 7, 1.6, -0.35);
    k.ell('#78b0f0', 80, 22, 6, 6);
    k.front();
    k.bust(look('velia'), 44, 94, 62);
    k.line('#e8c050', [70, 132, 80, 56], 2.4);
    k.glow(80, 54, 11, 'rgba(120,230,255,0.55)');
    k.ell('#78e0f8', 80, 54, 5, 5);
  },
  secretvow(k) {
    k.sky(['#140828', '#3c1c68', '#6c38a0']);
    zigzag(k, '#d8a8ff', 22, 2);
    zigzag(k, '#ffffff', 82, 1.4);
    k.front();
    k.bust(look('brakmor'), 50, 92, 64);
    k.poly('#5a4880', [2, 118, 88, 108, 98, 114, 88, 121, 2, 127]);
    k.line('#c878f8', [4, 119, 90, 110], 1.4);
  },
  clamor(k) {
    k.sky(['#1c0c38', '#502078', '#8c38a0']);
    for (const [x, colour] of [
      [16, 'rgba(255,220,100,0.3)'],
      [50, 'rgba(120,220,255,0.3)'],
      [84, 'rgba(255,120,200,0.3)'],
    ] as const)
      k.poly(colour, [x - 3, 0, x + 3, 0, x + 22, 140, x - 22, 140]);
    zigzag(k, '#f8e060', 12, 1.6);
    zigzag(k, '#60e0f8', 90, 1.6);
    k.front();
    k.bust(look('lutessa'), 50, 92, 64);
    k.poly('#f05aa0', [4, 132, 8, 139, 96, 112, 94, 104]);
    for (let i = 0; i < 8; i++) k.line('#ffe0f0', [12 + i * 10, 129 - i * 2.9, 14 + i * 10, 137 - i * 3], 0.7);
  },
  perfecttime(k) {
    k.sky(['#143018', '#3c7038', '#90b858']);
    scatter(12, 62, whole, (x, y) => k.ell('#c8e878', x, y, 3.2, 1.8, 0.4));
    k.front();
    k.bust(look('maelor'), 48, 92, 64);
    k.shape('#e8c050', '#fff4b8', [78, 26, 88, 38, 78, 50, 68, 38], 1.2);
    k.line('#5a4010', [78, 38, 78, 31], 1.3);
    k.line('#5a4010', [78, 38, 83, 40], 1.3);
    k.twinkle(84, 30, 5, '#ffffff');
  },
  pearls(k) {
    k.sky(['#3c0810', '#901c28', '#d85848']);
    k.ring('#e8c050', 50, 66, 42, 42, 2.2);
    k.front();
    k.bust(look('brosk'), 50, 92, 64);
    for (const [x, y] of [
      [18, 46],
      [82, 40],
      [12, 92],
      [88, 88],
      [50, 18],
    ] as const) {
      k.ell('#f8f0e8', x, y, 4, 5);
      k.ell('#ffffff', x - 1.3, y - 1.7, 1.2, 1.4);
    }
  },
  subscribe(k) {
    k.sky(['#2c0c2c', '#6c2458', '#b04878']);
    k.shape('#d82c38', '#f0c850', [6, 12, 94, 12, 90, 34, 10, 34], 2);
    for (let i = 0; i < 7; i++) k.ell('#fff0c0', 20 + i * 10, 23, 2, 2);
    k.front();
    k.bust(look('flamlet'), 34, 94, 56);
    k.bust(look('bladelin'), 68, 94, 56);
    k.twinkle(86, 14, 7, '#ffffff');
  },
  dancedance(k) {
    k.sky(['#180c40', '#482888', '#9048c0']);
    for (let i = -2; i <= 2; i++)
      k.poly(i % 2 ? 'rgba(120,230,255,0.28)' : 'rgba(255,220,120,0.28)', [
        49,
        24,
        51,
        24,
        50 + 20 * i + 9,
        140,
        50 + 20 * i - 9,
        140,
      ]);
    k.ell('#c8d0f0', 50, 24, 14, 14);
    for (let i = -2; i <= 2; i++) {
      k.line('#7888b8', [50 + i * 5, 11, 50 + i * 5, 37], 0.6);
      k.line('#7888b8', [37, 24 + i * 5, 63, 24 + i * 5], 0.6);
    }
    k.front();
    k.bust(look('tibbet'), 32, 98, 52);
    k.bust(look('pellin'), 68, 96, 54);
    scatter(10, 66, whole, (x, y, i) => k.twinkle(x, y, 3, i % 2 ? '#70e8ff' : '#ffe870'));
  },
  promise(k) {
    k.sky(['#080c28', '#1c2c64', '#406098']);
    k.stars(26, 67, 4, 88, '#d8e8ff');
    k.ring('#e8e0c0', 50, 50, 32, 32, 2);
    k.line('#f8f0d0', [50, 50, 50, 28], 2);
    k.line('#f8f0d0', [50, 50, 66, 58], 2);
    k.front();
    chest(k, 104);
    for (const [x, y, r] of [
      [26, 78, 8],
      [76, 70, 10],
      [62, 88, 5],
      [38, 92, 4],
    ] as const) {
      k.ring('rgba(180,240,255,0.9)', x, y, r, r, 1);
      k.ell('rgba(255,255,255,0.8)', x - r * 0.35, y - r * 0.4, r * 0.2, r * 0.26);
    }
  },
  concert(k) {
    k.sky(['#100c34', '#2c2868', '#5450a0']);
    k.poly('rgba(255,240,190,0.28)', [44, 0, 56, 0, 92, 140, 8, 140]);
    for (let i = 0; i < 5; i++) k.line('rgba(255,255,255,0.55)', [0, 34 + i * 6, 100, 24 + i * 6], 0.7);
    k.front();
    k.poly('#100c20', [4, 96, 96, 96, 100, 132, 0, 132]);
    for (let i = 0; i < 12; i++) k.rect(i % 2 ? '#f8f8fc' : '#dcdce8', 6 + i * 7.4, 102, 6.8, 25);
    for (const i of [0, 1, 3, 4, 5, 7, 8, 10]) k.rect('#181428', 10.6 + i * 7.4, 102, 4, 14);
    for (const [x, y, t] of [
      [34, 66, -0.5],
      [66, 58, 0.4],
    ] as const) {
      k.ell('#f0f0ff', x, y, 4.4, 16, t);
      k.line('#9890c8', [x - Math.sin(t) * -14, y - 14, x + Math.sin(t) * -16, y + 18], 0.8);
    }
    k.twinkle(80, 30, 8, '#fff0b0');
  },
  choreo(k) {
    k.sky(['#240c2c', '#5c2450', '#a04868']);
    for (const [rx, ry] of [
      [44, 11],
      [32, 7],
    ] as const)
      k.ring('#f0a8c0', 50, 120, rx, ry, 1.4);
    k.front();
    const dancer = (x: number, colour: string, lean: number) => {
      k.poly(colour, [x, 62, x + 10 + lean, 92, x + 17 + lean * 2, 118, x - 15 + lean, 118, x - 8, 90]);
      k.ell('#fbe0d0', x, 52, 6, 6.6);
      k.line(colour, [x, 66, x + lean * 3, 50, x + lean * 4, 36], 3.4);
    };
    dancer(38, '#7048c0', 4);
    dancer(64, '#d83048', -4);
    scatter(9, 69, whole, (x, y) => rose(k, x, y, 3.2, '#e84868', '#ffb0c0'));
  },
  poised(k) {
    k.sky(['#682038', '#c05878', '#f8b8c0']);
    for (let i = 0; i < 14; i++) k.ell('#ffd8e0', ...at(i, 71, whole), 4, 2, 0.5 * i);
    k.front();
    k.bust(look('wrenna'), 50, 94, 62);
    k.line('#f0c850', [4, 22, 96, 118], 1.2);
    k.line('#f0c850', [96, 22, 4, 118], 1.2);
    rose(k, 16, 118, 9, '#d83058', '#ff90a8');
    rose(k, 84, 116, 9, '#d83058', '#ff90a8');
  },
  shadowed(k) {
    k.sky(['#080814', '#181c38', '#303860']);
    k.stars(28, 72, 4, 86, '#c8d0f0');
    k.ell('#f0ecd0', 70, 32, 16, 16);
    k.ell('#181c38', 77, 28, 14, 14);
    k.poly('#0a0c18', [0, 108, 30, 90, 56, 110, 84, 92, 100, 104, 100, 140, 0, 140]);
    k.front();
    k.poly('#14182c', [36, 66, 46, 54, 58, 66, 70, 138, 22, 138]);
    k.ell('#05060c', 47, 68, 6.6, 8);
    k.ell('#70e8ff', 44.6, 67, 1.1, 0.8);
    k.ell('#70e8ff', 50, 67, 1.1, 0.8);
    k.line('#70e8ff', [64, 118, 88, 62], 1.8);
    k.twinkle(88, 62, 7, '#e0fcff');
  },
  montage(k) {
    k.sky(['#10103a', '#2c3470', '#5868a8']);
    for (const [y, slope] of [
      [34, 0.22],
      [104, -0.18],
    ] as const) {
      k.poly('#181420', [0, y, 100, y + 100 * slope, 100, y + 24 + 100 * slope, 0, y + 24]);
      for (let i = 0; i < 6; i++) {
        const x = 3 + i * 16.4;
        const top = y + x * slope;
        k.poly(['#f0c888', '#88c8e8', '#e898b0'][i % 3]!, [
          x,
          top + 5,
          x + 13,
          top + 5 + 13 * slope,
          x + 13,
          top + 19 + 13 * slope,
          x,
          top + 19,
        ]);
        for (const hole of [2.4, 21.6]) k.rect('#f8f8f0', x + 5, top + hole, 2.4, 1.6);
      }
    }
    k.front();
    k.poly('rgba(255,240,170,0.36)', [66, 72, 100, 50, 100, 106, 66, 82]);
    k.rect('#3c3c50', 34, 68, 30, 20);
    for (const x of [39, 57]) {
      k.ell('#50506c', x, 60, 10, 10);
      k.ell('#b8bcd0', x, 60, 4, 4);
    }
    k.rect('#282838', 62, 72, 7, 11);
  },
  chimewell(k) {
    k.sky(['#1c1040', '#443078', '#7858a8']);
    k.poly('#2c1c50', [22, 130, 22, 46, 32, 24, 50, 14, 68, 24, 78, 46, 78, 130]);
    for (const [i, colour] of ['#e87878', '#78b8f0', '#f0d068', '#80d098'].entries()) {
      const [x, y] = [28 + (i % 2) * 23, i < 2 ? 36 : 82];
      k.poly(
        colour,
        i < 2
          ? [x, y + 8, x + (i ? 4 : 12), y - 8, x + 21, y + (i ? 8 : -12), x + 21, y + 42, x, y + 42]
          : [x, y, x + 21, y, x + 21, y + 44, x, y + 44],
      );
    }
    k.front();
    k.ring('#fff0a0', 50, 42, 18, 8, 2);
    for (let i = 0; i < 7; i++) {
      const [x, y] = at(i, 70, [10, 50, 78, 76]);
      k.poly('#ffffff', [x, y, x - 8, y - 6, x - 2, y - 1, x + 2, y - 7, x + 5, y, x + 8, y + 1, x + 2, y + 3]);
    }
  },
  greetings(k) {
    k.sky(['#0c1038', '#2c3880', '#6c78c0']);
    k.stars(24, 74, 4, 78, '#f8f0c8');
    k.front();
    k.bust(look('thevessmark'), 34, 92, 58);
    k.bust(look('silvette'), 68, 94, 56);
    k.twinkle(50, 44, 10, '#ffffff');
    k.ring('#78e8f8', 50, 44, 14, 14, 1.4);
  },
  nextpage(k) {
    k.sky(['#180c3c', '#482c80', '#8858b0']);
    k.stars(26, 75, 4, 92, '#f0d8ff');
    k.front();
    book(k, 50, 106, 34, 38, '#7a3868', '#fff4e0');
    for (let i = 0; i < 8; i++) {
      const t = i / 7;
      k.ell(i % 2 ? '#ffe870' : '#ff98c8', 50 + Math.sin(4 * t) * 18, 88 - 62 * t, 3.2 - 1.4 * t, 3.2 - 1.4 * t);
    }
    k.line('#f0ecff', [70, 112, 88, 66], 2.6);
    k.ell('#ff98c8', 88, 64, 3, 7, 0.4);
  },
  getaway(k) {
    k.sky(['#f08868', '#f8b888', '#fce0b0']);
    k.ell('#fff4c8', 70, 50, 13, 13);
    k.rect('#4898b8', 0, 78, 100, 20);
    k.rect('#a8e0f0', 0, 84, 100, 1.4);
    k.rect('#f0d8a0', 0, 98, 100, 42);
    k.front();
    k.line('#f8f8f0', [32, 48, 40, 124], 2.2);
    k.poly('#e84858', [6, 62, 32, 34, 62, 54, 34, 56]);
    k.poly('#fff8f0', [18, 58, 32, 34, 46, 55, 34, 56]);
    k.poly('rgba(255,180,80,0.9)', [64, 104, 82, 104, 79, 128, 67, 128]);
    k.line('#e84858', [74, 112, 84, 90], 1.6);
    k.ell('#f8e070', 65, 104, 4.6, 4.6);
  },
  whatreal(k) {
    k.sky(['#1c0810', '#4c1420', '#803038']);
    k.rect('#2c0c14', 0, 108, 100, 32);
    k.front();
    k.shape('rgba(230,240,255,0.28)', '#e8f0ff', [24, 60, 62, 60, 58, 116, 28, 116], 1.6);
    k.poly('rgba(240,150,50,0.85)', [26, 80, 60, 80, 57.6, 114, 28.6, 114]);
    k.shape('rgba(255,255,255,0.6)', '#ffffff', [34, 74, 48, 71, 52, 84, 38, 88], 0.8);
    k.ell('#c89030', 78, 110, 5, 10);
    k.ell('#f8d870', 76.6, 110, 4.2, 10);
    k.twinkle(80, 96, 8, '#fff8d0');
  },
  slumbertown(k) {
    k.sky(['#5ca8e0', '#98d0f0', '#d8f0f8']);
    k.cloud('#ffffff', 20, 28, 12);
    k.cloud('#f4fcff', 82, 112, 14);
    k.front();
    k.ell('#e0a838', 50, 82, 34, 34);
    k.ell('#fff4d8', 50, 82, 30, 30);
    for (const x of [39, 61]) k.line('#3c2c3c', [x - 5, 77, x, 80, x + 5, 77], 2.2);
    k.line('#d83a48', [36, 92, 43, 98, 57, 98, 64, 92], 2.6);
    k.rect('#2c2440', 33, 20, 34, 28);
    k.rect('#2c2440', 22, 46, 56, 6);
    k.rect('#d83a48', 33, 40, 34, 6);
  },
  finalvictor(k) {
    k.sky(['#180a30', '#442468', '#7c4898']);
    k.bust(look('dravick'), 34, 88, 54);
    k.bust(look('quillane'), 68, 90, 52);
    k.front();
    k.ell('#201030', 50, 116, 44, 20);
    k.ring('#e8c050', 50, 116, 42, 18, 1.8);
    for (let i = 0; i < 6; i++)
      k.ell(
        '#ffffff',
        50 + Math.cos((i * Math.PI) / 3) * 8 * 3.4,
        114 + Math.sin((i * Math.PI) / 3) * 5 * 2.2,
        2.4,
        1.8,
      );
    for (const [x, y, colour] of [
      [14, 28, '#e8b840'],
      [86, 32, '#38b0a0'],
    ] as const) {
      k.ell(colour, x, y, 9, 9);
      k.ring('#ffffff', x, y, 6, 6, 1.2);
    }
  },
  flamesafar(k) {
    k.sky(['#180608', '#501418', '#983428']);
    scatter(16, 80, [4, 20, 92, 112], (x, y, i) =>
      k.poly(i % 2 ? '#f08838' : '#f8c060', [x - 3.4, y + 5, x, y - 7, x + 3.4, y + 5]),
    );
    k.front();
    for (const side of [-1, 1]) {
      k.poly('#f0a038', [
        50 + side * 20,
        76,
        50 + side * 46,
        34,
        50 + side * 40,
        66,
        50 + side * 48,
        74,
        50 + side * 36,
        86,
        50 + side * 40,
        98,
        50 + side * 20,
        94,
      ]);
      k.poly('#ffe080', [50 + side * 22, 78, 50 + side * 38, 54, 50 + side * 30, 88]);
    }
    k.shape('#98a4b8', '#e0e8f4', [30, 50, 50, 38, 70, 50, 70, 84, 50, 106, 30, 84], 1.6);
    k.poly('#38e0d0', [33, 66, 48, 72, 52, 72, 67, 66, 65, 75, 52, 78, 48, 78, 35, 75]);
  },
  forewoven(k) {
    k.sky(['#04040f', '#0c1030', '#202858']);
    k.stars(30, 81, 4, 124, '#c8d0f8');
    for (let i = 0; i < 8; i++)
      k.line('#e8c050', [50, 68, 50 + Math.cos((i * Math.PI) / 4) * 48, 68 + Math.sin((i * Math.PI) / 4) * 62], 0.8);
    for (const r of [22, 36]) k.ring('#e8c050', 50, 68, r, r, 0.9);
    k.front();
    k.poly('#080a1c', [34, 40, 40, 50, 60, 50, 66, 40, 68, 68, 62, 98, 50, 108, 38, 98, 32, 68]);
    for (const x of [43, 57]) {
      k.ell('#f8d050', x, 60, 5.4, 5.4);
      k.ell('#201808', x, 60, 2.3, 2.6);
    }
    k.poly('#c89030', [48, 66, 52, 66, 50, 72]);
  },
  cosmosfell(k) {
    k.sky(['#080410', '#281430', '#5c2c38']);
    k.stars(24, 82, 4, 72, '#ffe0c0');
    for (const [x, y, r] of [
      [26, 52, 6],
      [62, 38, 8],
      [82, 70, 5],
    ] as const) {
      k.line('#ffb060', [x - r * 3, y - r * 5, x, y], r * 0.5);
      k.ell('#ffa040', x, y, r, r);
      k.ell('#301018', x + r * 0.14, y + r * 0.14, r * 0.6, r * 0.6);
    }
    k.front();
    k.poly('#140810', [0, 100, 16, 92, 32, 104, 50, 96, 70, 106, 86, 94, 100, 102, 100, 140, 0, 140]);
    k.glow(52, 92, 28, 'rgba(255,150,70,0.55)');
  },
  showtime(k) {
    k.sky(['#300810', '#841828', '#c84848']);
    curtains(k, '#a81830', '#5c0c1c');
    k.ring('#f0c850', 50, 72, 32, 44, 2.6);
    k.front();
    k.ell('#ffffff', 50, 82, 18, 22);
    for (const x of [43, 57]) k.ell('#2c1020', x, 76, 3.6, 2.6);
    k.line('#d82c48', [40, 90, 50, 97, 60, 90], 2.4);
    k.rect('#201828', 34, 26, 32, 30);
    k.rect('#201828', 24, 54, 52, 5);
    k.rect('#f0c850', 34, 47, 32, 5);
    k.twinkle(70, 30, 7, '#ffffff');
  },
  blink(k) {
    k.sky(['#103c88', '#3c80d0', '#98d0f8']);
    for (let i = 0; i < 12; i++) {
      const a = (i * Math.PI) / 6;
      k.line(
        '#e0f4ff',
        [50 + Math.cos(a) * 16, 62 + Math.sin(a) * 16, 50 + Math.cos(a) * 46, 62 + Math.sin(a) * 58],
        1.5,
      );
    }
    k.front();
    k.shape('#e8b038', '#fff0a0', [24, 86, 18, 48, 36, 64, 50, 36, 64, 64, 82, 48, 76, 86], 1.6);
    k.poly('#fff4d8', [33, 80, 31, 64, 40, 72, 50, 54, 60, 72, 69, 64, 67, 80]);
    k.twinkle(50, 36, 8, '#ffffff');
  },
  shroomy(k) {
    k.sky(['#083c40', '#1c7470', '#70b8a0']);
    ground(k, '#0c4840', 112);
    scatter(12, 85, whole, (x, y) => k.ell('rgba(255,255,210,0.85)', x, y, 1.3, 1.3));
    k.front();
    k.poly('#fff0d8', [38, 74, 62, 74, 67, 122, 33, 122]);
    k.poly('#e83c40', [
      ...Array.from({ length: 19 }, (_, i) => [
        50 + Math.cos(Math.PI + (i / 18) * Math.PI) * 28,
        76 + Math.sin(Math.PI + (i / 18) * Math.PI) * 36,
      ]).flat(),
    ]);
    for (const [x, y, r] of [
      [36, 62, 5],
      [52, 50, 6],
      [66, 64, 4.4],
    ] as const)
      k.ell('#ffffff', x, y, r, r * 0.8);
    for (const x of [44, 56]) k.ell('#3c2830', x, 90, 1.8, 2.6);
    k.line('#c05060', [45, 99, 50, 102, 55, 99], 1.5);
  },
  warmth(k) {
    k.sky(['#0c1028', '#242c54', '#404878']);
    scatter(16, 90, [4, 4, 92, 80], (x, y) => k.ell('#e0e8ff', x, y, 0.9, 0.9));
    k.rect('#3c2c38', 0, 112, 100, 28);
    k.glow(30, 60, 30, 'rgba(255,210,120,0.55)');
    k.front();
    k.line('#a88048', [30, 62, 30, 118], 2.4);
    k.ell('#a88048', 30, 119, 12, 3);
    k.poly('#ffe0a0', [20, 42, 40, 42, 48, 64, 12, 64]);
    k.rect('#e86858', 62, 98, 20, 20);
    k.ring('#e86858', 84, 107, 5, 6, 2.2);
    vapour(k, 68, 94, 20);
    vapour(k, 76, 94, 17);
  },
  meetagain(k) {
    k.sky(['#300c20', '#782c48', '#c86868']);
    k.poly('#200814', [0, 118, 30, 96, 60, 112, 100, 92, 100, 140, 0, 140]);
    k.front();
    for (const side of [-1, 1]) {
      k.poly('#e8ecf8', [50 - side * 30, 112, 50 - side * 26, 114, 50 + side * 32, 28, 50 + side * 27, 26]);
      k.line('#e8c050', [50 - side * 31, 100, 50 - side * 18, 110], 3);
      k.line('#5c2c28', [50 - side * 27, 112, 50 - side * 35, 124], 3);
    }
    k.twinkle(50, 72, 9, '#ffffff');
    k.twinkle(57, 62, 4, '#fff0c0');
  },
  thisisme(k) {
    k.sky(['#f8b8d0', '#fcd8e0', '#fff0f0']);
    scatter(12, 91, whole, (x, y) => k.ell('#ffffff', x, y, 1.6, 1.6));
    k.front();
    k.rect('#3868b8', 22, 36, 54, 74);
    k.rect('#fffaf0', 27, 40, 46, 66);
    for (let i = 0; i < 5; i++) k.line('#a0b8e0', [32, 54 + i * 10, 68, 54 + i * 10], 0.9);
    k.ell('#f07898', 66, 46, 7, 7);
    k.twinkle(66, 46, 4, '#ffffff');
    k.line('#f0b838', [56, 116, 88, 78], 4);
    k.poly('#f8e0c0', [54, 119, 58, 110, 61, 113]);
    k.twinkle(22, 28, 7, '#ffffff');
  },
  todarkness(k) {
    k.sky(['#020208', '#08081c', '#141838']);
    k.glow(50, 34, 26, 'rgba(220,230,255,0.45)');
    k.ell('#e8ecf8', 50, 34, 10, 10);
    for (let i = 0; i < 5; i++)
      k.poly(i % 2 ? '#0c1430' : '#101c40', [
        0,
        94 + i * 10,
        20,
        91 + i * 10,
        45,
        95 + i * 10,
        70,
        91 + i * 10,
        100,
        94 + i * 10,
        100,
        140,
        0,
        140,
      ]);
    k.front();
    k.poly('#c8d8f0', [47, 58, 53, 58, 52, 112, 48, 112]);
    k.rect('#8898b8', 38, 56, 24, 3);
    k.line('#485878', [50, 56, 50, 44], 3.4);
    for (const rx of [12, 20]) k.line('rgba(200,220,255,0.7)', [50 - rx, 113, 50, 115, 50 + rx, 113], 0.9);
  },
  carvemoon(k) {
    k.sky(['#0c1034', '#283478', '#5060a8']);
    k.stars(20, 92, 4, 90, '#e0e8ff');
    k.ell('#fff4d0', 50, 46, 26, 26);
    k.ell('#283478', 61, 40, 22, 22);
    for (const [x, y, rx] of [
      [20, 92, 22],
      [74, 102, 28],
      [44, 116, 34],
    ] as const)
      k.ell('rgba(220,230,255,0.36)', x, y, rx, 6);
    k.front();
    k.line('#c8a860', [24, 130, 76, 42], 2.4);
    k.poly('#e8f4ff', [76, 42, 70, 47, 75, 53, 86, 26]);
    k.line('#f8d060', [8, 112, 26, 104, 44, 114, 62, 104, 80, 114, 94, 106], 1.8);
    k.twinkle(85, 28, 6, '#ffffff');
  },
  nowhere(k) {
    k.sky(['#1c0c0a', '#501c14', '#8c3c20']);
    k.glow(50, 96, 50, 'rgba(255,150,60,0.5)');
    k.poly('#180808', [0, 0, 24, 0, 32, 50, 20, 96, 28, 140, 0, 140]);
    k.poly('#180808', [100, 0, 78, 0, 68, 56, 82, 100, 74, 140, 100, 140]);
    k.rect('#100505', 0, 124, 100, 16);
    k.front();
    k.ell('#0c0406', 46, 68, 6, 7);
    k.poly('#0c0406', [38, 76, 54, 76, 60, 126, 32, 126]);
    k.line('#0c0406', [52, 82, 64, 74], 4);
    k.line('#ffb038', [63, 75, 78, 42], 2.6);
    k.twinkle(78, 42, 7, '#fff4c0');
  },
  peaceful(k) {
    k.sky(['#c8dce8', '#e0ecf0', '#f8f8f0']);
    k.poly('#a8bcc8', [0, 92, 22, 64, 42, 88, 66, 58, 100, 92]);
    k.rect('#d8ccb0', 0, 92, 100, 48);
    k.front();
    k.poly('#a87848', [12, 96, 88, 96, 96, 108, 4, 108]);
    for (const x of [14, 82]) k.rect('#8a5c34', x, 108, 4, 28);
    k.poly('#ffffff', [30, 98, 52, 97, 55, 104, 31, 105]);
    k.rect('#5898c0', 66, 86, 12, 11);
    k.ring('#5898c0', 80, 91, 3, 3.6, 1.4);
    vapour(k, 72, 83, 16, 'rgba(150,160,180,0.7)');
    k.ell('#f0a048', 22, 86, 6, 4.4);
    k.ell('#f0a048', 27, 81, 3.4, 3.4);
    k.poly('#5a3c28', [30, 81, 34, 82, 30, 83]);
  },
  journey(k) {
    k.sky(['#1c1848', '#40408c', '#8078c0']);
    k.stars(18, 93, 4, 80, '#f0e8ff');
    k.front();
    k.poly(
      '#f4f0ff',
      [14, 76, 26, 70, 50, 74, 74, 70, 86, 76, 84, 98, 86, 118, 72, 124, 50, 120, 28, 124, 14, 118, 17, 98],
    );
    k.ring('rgba(160,220,255,0.8)', 50, 96, 44, 36, 1.6);
    for (const x of [34, 66]) k.ell('#f8a8c0', x, 102, 5, 3);
    for (const x of [41, 59]) k.line('#584878', [x - 3, 95, x, 97, x + 3, 95], 1.4);
    k.twinkle(22, 54, 6, '#ffffff');
    k.twinkle(78, 46, 4, '#ffe8f8');
  },
  morrow(k) {
    k.sky(['#f8a888', '#fccca0', '#fff0c8']);
    k.ell('#fff8d8', 50, 70, 16, 16);
    k.rect('#78b058', 0, 82, 100, 58);
    k.rect('#98cc70', 0, 82, 100, 3);
    k.front();
    for (const [x, y, colour] of [
      [34, 92, '#ffffff'],
      [66, 98, '#f8a0c0'],
    ] as const) {
      k.line('#488040', [x, y, x + 1, 134], 2);
      for (let i = 0; i < 6; i++)
        k.ell(colour, x + Math.cos(i * 1.047) * 6.6, y + Math.sin(i * 1.047) * 6.6, 5, 3.6, i * 1.047);
      k.ell('#f8d040', x, y, 4, 4);
    }
    scatter(6, 94, [8, 20, 84, 60], (x, y) => k.ell('rgba(255,255,255,0.75)', x, y, 2, 2));
  },
  pursuit(k) {
    k.sky(['#68b8f0', '#a8dcf8', '#e8f8ff']);
    for (let i = 0; i < 5; i++)
      k.line('#ffffff', [4 + i * 6, 24 + i * 15, 46 + i * 8, 20 + i * 15, 58 + i * 8, 25 + i * 15], 1.5);
    k.rect('#70b860', 0, 112, 100, 28);
    k.front();
    k.line('#c89058', [52, 66, 50, 134], 2.8);
    for (const [i, colour] of ['#f05858', '#f8d050', '#4890e0'].entries()) {
      const a = i * 2.094 - 1.57;
      const tip = (t: number, r: number) => [52 + Math.cos(a + t) * r, 64 + Math.sin(a + t) * r];
      k.poly(colour, [52, 64, ...tip(-0.1, 30), ...tip(0.5, 22)]);
    }
    k.ell('#ffffff', 52, 64, 4.4, 4.4);
  },
  flowermem(k) {
    k.sky(['#240c38', '#582860', '#985488']);
    scatter(8, 95, whole, (x, y) => k.ell('#ffd0e8', x, y, 1.2, 1.2));
    k.front();
    k.line('#488858', [50, 74, 48, 132], 2.8);
    k.ell('#60a868', 58, 110, 10, 4.4, -0.5);
    for (let i = 0; i < 5; i++) {
      const a = (i * turn) / 5 - Math.PI / 2;
      k.ell('#f090c0', 50 + Math.cos(a) * 12, 70 + Math.sin(a) * 12, 9, 6, a);
    }
    k.ell('#f8d850', 50, 70, 5.4, 5.4);
  },
  wheat(k) {
    k.sky(['#f0a848', '#f8cc70', '#fff0b8']);
    k.ell('#fffce0', 70, 34, 12, 12);
    k.rect('#d89838', 0, 98, 100, 42);
    k.front();
    for (let i = 0; i < 9; i++) {
      const [x, top] = [8 + 10.5 * i, 66 + (i % 3) * 6];
      k.line('#b07820', [x, 140, x, top], 1.4);
      for (let j = 0; j < 4; j++) k.ell('#f8dc78', x + (j % 2 ? 1.6 : -1.6), top + 3 * j, 1.8, 2.8, j % 2 ? 0.5 : -0.5);
    }
    k.twinkle(30, 44, 7, '#ffffff');
  },
  thermae(k) {
    k.sky(['#58687c', '#8898a8', '#b8c4cc']);
    k.rect('#706c70', 0, 88, 100, 52);
    k.front();
    k.ell('#d8d4d0', 50, 106, 44, 22);
    k.ell('#58b0c8', 50, 106, 38, 17);
    for (const x of [26, 42, 58, 74]) vapour(k, x, 92, 34);
    k.ell('#f8d038', 58, 104, 8, 5);
    k.ell('#f8d038', 64, 97, 4.6, 4.6);
    k.poly('#f08030', [68, 97, 73, 98, 68, 99.6]);
    k.ell('#201820', 65, 96, 0.8, 0.8);
    for (const [y, colour] of [
      [126, '#f0f0f4'],
      [130, '#e88898'],
      [134, '#f0f0f4'],
    ] as const)
      k.rect(colour, 10, y, 24, 4);
  },
  seeyou(k) {
    k.sky(['#280c1c', '#702838', '#c06048']);
    k.glow(50, 100, 50, 'rgba(255,150,80,0.5)');
    k.rect('#180810', 0, 104, 100, 36);
    k.front();
    for (const side of [-1, 1]) k.line('#f8d0a0', [50 + side * 40, 140, 50, 52], 1.6);
    k.ell('#fff0b8', 50, 52, 6, 6);
    scatter(6, 96, [10, 30, 80, 84], (x, y, i) => k.ell('#ffa890', x, y, 1.2, 2.4, i));
    k.twinkle(50, 52, 9, '#ffffff');
  },
};
