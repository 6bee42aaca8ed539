// Japanese signs and runes from strokes, for machines without such letters: `signs(pen, 'ドリンク', x, y, size, '#e86a2a')`.
// A brush can follow the strokes: `strokesOf('森')` gives their points from 0 to 1, in the order in which they are written.
import { rand } from '#lib/gpu/chance.ts';

type Point = readonly [x: number, y: number];
type Stroke = readonly Point[];

/** Letters a to u are places from 0 to 20, two for each point; ~ begins a round stroke. */
const simple: Readonly<Record<string, string>> = {
  ア: 'cdrdmi khjnes',
  イ: 'pckidm lilt',
  ウ: 'kbke dfdk dfrfpmit',
  エ: 'dere kekq cqsq',
  オ: 'cgsg mbmsjr mgdq',
  カ: 'dgrgprmr jbikds',
  キ: 'dgqf cmsl jbmt',
  ク: 'ibdj hfqfnnft',
  ケ: 'hbcj fgsg mglngt',
  コ: 'deqeqr dqrq',
  サ: 'cgsg gcgl obolht',
  シ: 'edif cigk dskprg',
  ス: 'ddpdllcs kmss',
  セ: 'cirgnm hchrqr',
  ソ: 'edhi qcolgt',
  タ: 'ibdj hfqfnnft gjnn',
  チ: 'ocfe cjsj kdklft',
  ツ: 'dffj jeli reongt',
  テ: 'fdpd cisi kijoft',
  ト: 'hbht hipm',
  ナ: 'chsh kbkjet',
  ニ: 'efqf cqsq',
  ヌ: 'deqemmdt fipq',
  ネ: 'jbld dgpgdo kkkt mkro',
  ノ: 'pcmles',
  ハ: 'hegkcq mepjsq',
  ヒ: 'ecerqr pfej',
  フ: 'dereomgt',
  ヘ: 'bmhgtp',
  ホ: 'cgsg kbksir gkdq okrq',
  マ: 'cesekn hjnr',
  ミ: 'fcpf fiol eoqs',
  ム: 'jceqqp nkss',
  メ: 'pcllds fhpp',
  モ: 'eeqe cksk jejrrr',
  ヤ: 'cirfnl gclt',
  ユ: 'efofnq cqsq',
  ヨ: 'edqdqs fkqk erqr',
  ラ: 'fdpd dirinpgt',
  リ: 'fdfm pcplit',
  ル: 'gdgkcs lclrsl',
  レ: 'fcfrrj',
  ロ: 'eeer eeqeqr eqqq',
  ワ: 'dddj ddrdpmht',
  ヲ: 'ddqdnnft eipi',
  ン: 'deih drlosg',
  ー: 'cksk',
  '・': 'jjllkk',
  '、': 'epgs',
  '。': '~epgpgserep',
  '!': 'kckn krks',
  '！': 'kckn krks',
  '「': 'sckckm',
  '」': 'kikscs',
  あ: 'dfqe jbijkr ~nhkofrdohkokrnos',
  い: '~eeemhqjn ~ofrjrn',
  う: 'icne ~eimhplmqht',
  え: 'icme fiohds ~jmlnmrsr',
  お: 'cgmf ~hbhperdoikplqpms oesh',
  か: '~chlgmjkrhq ibdr ofsl',
  き: 'efpd djqh jbom ~fnhros',
  く: 'ncgkos',
  け: '~eddler ihsg ~ocomkt',
  こ: '~fdldpf ~enirrq',
  さ: 'dgrf ibol ~fmhros',
  し: '~gcgoksqn',
  す: 'cfsf ~lblkingkjimlht',
  せ: 'cish ocomlm ~gdgojrqr',
  そ: 'fdodekrj ~ojimjrot',
  た: 'cflf hbds ljrj ~komrsr',
  ち: 'dfqe ~ibfmmjqmorhs',
  つ: '~cikfriqojr',
  て: 'dere ~rekijnps',
  と: 'gcij ~pgglfpisqr',
  な: 'cfkf hbdl nerh ~mimpisgpknrr',
  に: '~eddler jfqf ~inlrrq',
  ね: 'gbgt cgifco ~dnmfqjpqlrmoss',
  の: '~lehpepdkiepfrlls',
  は: '~eddler igsg ~ocopksipmnsr',
  ひ: '~cfieelhrnpoesl',
  ふ: 'jcmf ~jimnjrgq flcq oksp',
  へ: 'bmhgtp',
  ほ: '~eddler iere ijsj ~nenpksipmnsr',
  ま: 'efqf ejqj ~kbkphsepjnrs',
  み: '~eelegpdqdmklso phlt',
  む: 'cglf ~hbhlendkhjhqlsqrqn oesh',
  め: 'efip ~mcioeqdljgqiqoks',
  も: '~jchoksprqm ehnh dlnl',
  や: '~cjmfrhplll iclf fekt',
  ゆ: '~dedojgpgqlloil ~lcmmht',
  よ: 'lfqf ~kbkphsepjnrs',
  ら: 'icme ~fgenljqmorhs',
  り: '~gdfjhlji ~ncpjnpit',
  る: 'fdodem ~emliqmorjsipmp',
  れ: 'gbgt cgifco ~dnlfnjnqsp',
  ろ: 'fdodem ~emliqmorhs',
  わ: 'gbgt cgifco ~dnlgrjqolr',
  を: 'depe ~jbekjikn ~qihnisqs',
  ん: '~kcdsikkkmrsm',
  力: 'dgrgprmr jbikds',
  木: 'bgtg kbkt kgbr kgtr',
  十: 'bktk kbkt',
  日: 'dbdt dbrbrt dkrk dtrt',
  口: 'dcds dcrcrs dsrs',
  目: 'dbdt dbrbrt dhrh dnrn dtrt',
  立: 'kbkf cfsf glhq okmq bsts',
  糸: 'jbegki nfdmpm jmjt fods noqs',
  言: 'iblc cfsf fipi flpl foft fopopt ftpt',
  舌: 'qbdd bhth kckm emet emqmqt etqt',
  亻: 'kbdl ihit',
  乍: 'ibdj gfsf kfkt kkrk koro',
  果: 'fbfj fbpbpj ffpf fjpj bmtm kbkt kmct kmst',
  ᛟ: 'kbehqt kbqhet',
  ᚱ: 'fbft fbpffkpt',
  ᛞ: 'dcds rcrs dcrs dsrc',
  ᛗ: 'ebet qbqt ecqk qcek',
  ᛉ: 'kbkt edkjqd',
  ᚦ: 'gbgt gfokgp',
  ᛊ: 'obghomgt',
  ᚺ: 'ebet qbqt ehqn',
  ᛚ: 'hbht hcoh',
  ᛈ: 'fbft fckhpc fsknps',
  ᚢ: 'ftfcphpt',
  ᛁ: 'kbkt',
  ᚨ: 'hbht hcog hhol',
  ᚾ: 'kbkt ghom',
  ᛏ: 'kbkt fgkbpg',
  ᛖ: 'etebkhqbqt',
  ᚲ: 'ocgkos',
  ᛒ: 'fbft fbogfk fkopft',
};

type Part = readonly [sign: string, x: number, y: number, width: number, height: number];
/** Signs made of others, or of strokes of their own, in a part of the square. */
const composed: Readonly<Record<string, readonly Part[]>> = {
  原: [
    ['ecsc ecelbt lcke lnlt ipgs oprs', 0, 0, 1, 1],
    ['日', 0.32, 0.22, 0.5, 0.4],
  ],
  作: [
    ['亻', 0, 0, 0.5, 1],
    ['乍', 0.32, 0, 0.68, 1],
  ],
  協: [
    ['十', 0, 0, 0.34, 1],
    ['力', 0.46, 0, 0.42, 0.48],
    ['力', 0.32, 0.5, 0.36, 0.5],
    ['力', 0.65, 0.5, 0.36, 0.5],
  ],
  森: [
    ['木', 0.22, 0, 0.56, 0.5],
    ['木', 0, 0.48, 0.5, 0.52],
    ['木', 0.5, 0.48, 0.5, 0.52],
  ],
  雲: [['dbrb ceci cesesi kbkj fgig fiii ngqg niqi fmpm cpsp jpftpt nrqt', 0, 0, 1, 1]],
  音: [
    ['立', 0, 0, 1, 0.54],
    ['日', 0.14, 0.52, 0.72, 0.48],
  ],
  響: [
    ['gbcefgcj obok obsbqesgog', 0, 0, 1, 1],
    ['日', 0.34, 0.02, 0.3, 0.38],
    ['音', 0.12, 0.48, 0.76, 0.52],
  ],
  監: [['cbck cbjb ckjk ceieihch fbfe fhfk nbkf mdtd ngrh enet enqnqt init mnmt bttt', 0, 0, 1, 1]],
  督: [
    ['fbff fdjd cfkf fffk dhcj hhjj lcrclk mesk', 0, 0, 1, 1],
    ['目', 0.2, 0.54, 0.6, 0.46],
  ],
  効: [
    ['gbge bele egcj igkj jjbt dklt', 0, 0, 1, 1],
    ['力', 0.54, 0.08, 0.46, 0.9],
  ],
  話: [
    ['言', 0, 0, 0.46, 1],
    ['舌', 0.47, 0, 0.53, 1],
  ],
  第: [['ebcf ddjd gdgg mbkf ldsd odog diqiql elql eldprppt khku jpdt', 0, 0, 1, 1]],
  制: [['ebcf dele bimi gbgu cmcr cmlmlr pdpn tbttqs', 0, 0, 1, 1]],
  統: [
    ['糸', 0, 0, 0.46, 1],
    ['obod jete nekjrj qhtk mlmpjt qlqststq', 0, 0, 1, 1],
  ],
  括: [
    ['bfhf ebetcs bmhk', 0, 0, 1, 1],
    ['舌', 0.4, 0, 0.6, 1],
  ],
};

const small = 'ァアィイゥウェエォオッツャヤュユョヨぁあぃいぅうぇえぉおっつゃやゅゆょよ';

const place = (strokes: readonly Stroke[], x: number, y: number, w: number, h: number): Stroke[] =>
  strokes.map((stroke) => stroke.map(([px, py]) => [x + px * w, y + py * h] as const));

function read(text: string): Stroke[] {
  return text.split(' ').map((stroke) => {
    const isRound = stroke.startsWith('~');
    const marks = [...stroke.slice(isRound ? 1 : 0)].map((mark) => (mark.charCodeAt(0) - 97) / 20);
    const points: Point[] = [];
    for (let at = 0; at < marks.length; at += 2) points.push([marks[at]!, marks[at + 1]!]);
    return isRound ? rounded(points) : points;
  });
}

/** A curve through all points. */
function rounded(points: readonly Point[]): Stroke {
  const steps = 6;
  return points.flatMap((to, at): Point[] => {
    if (at === 0) return [to];
    const from = points[at - 1]!;
    const [before, after] = [points[at - 2] ?? from, points[at + 1] ?? to];
    return Array.from({ length: steps }, (_, step) => {
      const k = (step + 1) / steps;
      const axis = (i: 0 | 1) =>
        0.5 *
        (2 * from[i] +
          (to[i] - before[i]) * k +
          (2 * before[i] - 5 * from[i] + 4 * to[i] - after[i]) * k * k +
          (3 * from[i] - before[i] - 3 * to[i] + after[i]) * k * k * k);
      return [axis(0), axis(1)] as const;
    });
  });
}

const known = new Map<string, readonly Stroke[] | null>();

/** The strokes of a sign in a square from 0 to 1, y downwards; `null` for one that is not known. */
export function strokesOf(sign: string): readonly Stroke[] | null {
  let strokes = known.get(sign);
  if (strokes === undefined) {
    strokes = find(sign);
    known.set(sign, strokes);
  }
  return strokes;
}

function find(sign: string): readonly Stroke[] | null {
  const own = simple[sign];
  if (own) return read(own);
  const parts = composed[sign];
  if (parts)
    return parts.flatMap(([part, x, y, w, h]) =>
      place(/^[a-z~]/.test(part) ? read(part) : strokesOf(part)!, x, y, w, h),
    );
  const at = small.indexOf(sign);
  if (at >= 0 && at % 2 === 0) return place(strokesOf(small[at + 1]!)!, 0.18, 0.34, 0.62, 0.62);
  // ガ and パ are カ and ハ with a mark.
  const [base, mark] = sign.normalize('NFD');
  if (!mark || !base) return null;
  const below = strokesOf(base);
  const above = mark === '\u3099' ? read('qapd tasd') : mark === '\u309a' ? read('~rasbrcqbra') : null;
  return below && above && [...place(below, 0, 0.04, 0.92, 0.96), ...above];
}

export interface SignOptions {
  /** Width of the strokes, as a share of the size. */
  weight?: number;
  /** From top to bottom instead of from left to right. */
  upright?: boolean;
  outline?: string;
  /** Dry bristles at the ends, 0 to 1.2, and how many pixels the strokes tremble; both change with `seed`. */
  dry?: number;
  jitter?: number;
  seed?: number;
}

/** Writes around a point. Letters without strokes come from the machine's own fonts. */
export function signs(
  pen: CanvasRenderingContext2D,
  text: string,
  x: number,
  y: number,
  size: number,
  colour: string,
  { weight = 0.11, upright = false, outline, dry = 0, jitter = 0, seed = 1 }: SignOptions = {},
): void {
  const letters = [...text];
  const step = size * 1.08;
  const g = rand(seed);
  pen.save();
  pen.lineCap = 'round';
  pen.lineJoin = 'round';
  for (const [width, paint] of [
    [weight * size + size * 0.12, outline],
    [weight * size, colour],
  ] as const) {
    if (!paint) continue;
    pen.strokeStyle = paint;
    pen.fillStyle = paint;
    letters.forEach((letter, at) => {
      const shift = (at - (letters.length - 1) / 2) * step;
      const [left, top] = [x - size / 2 + (upright ? 0 : shift), y - size / 2 + (upright ? shift : 0)];
      const strokes = strokesOf(letter);
      if (!strokes) {
        pen.font = `bold ${size}px sans-serif`;
        pen.textAlign = 'center';
        pen.textBaseline = 'middle';
        pen.fillText(letter, left + size / 2, top + size / 2);
        return;
      }
      // The long stroke lies down in a line and stands in a column.
      const isTurned = upright && letter === 'ー';
      for (const stroke of strokes) {
        const points = stroke.map(([px, py]): Point => {
          const [a, b] = isTurned ? [py, px] : [px, py];
          return [left + a * size + (g() - 0.5) * jitter, top + b * size + (g() - 0.5) * jitter];
        });
        // Signs of many strokes are written finer, or they would run together.
        const own = width * Math.min(1, 1.25 - strokes.length / 34);
        if (dry) brush(pen, points, own * 1.35, dry, g);
        else line(pen, points, own);
      }
    });
  }
  pen.restore();
}

function line(pen: CanvasRenderingContext2D, points: readonly Point[], width: number): void {
  pen.lineWidth = width;
  pen.beginPath();
  for (const [x, y] of points) pen.lineTo(x, y);
  pen.stroke();
}

/** Many bristles side by side; the outer ones run dry before the end. */
export function brush(
  pen: CanvasRenderingContext2D,
  points: readonly Point[],
  width: number,
  dry: number,
  g: () => number,
): void {
  const bristles = Math.max(5, Math.round(width / 1.6));
  // Wide across the way that it goes; in a corner it turns.
  const across = points.map((_, at): Point => {
    const [from, to] = [points[Math.max(0, at - 1)]!, points[Math.min(points.length - 1, at + 1)]!];
    const length = Math.hypot(to[0] - from[0], to[1] - from[1]) || 1;
    return [-(to[1] - from[1]) / length, (to[0] - from[0]) / length];
  });
  for (let at = 0; at < bristles; at++) {
    const side = ((at + 0.5) / bristles - 0.5) * width;
    const ends = 1 - dry * 0.42 * g() * (0.35 + Math.abs(side / width) * 1.6);
    const begins = dry * 0.05 * g();
    const own: Point[] = [];
    const count = (points.length - 1) * 4;
    for (let step = Math.floor(begins * count); step <= Math.max(1, ends * count); step++) {
      const whole = Math.min(points.length - 2, Math.floor(step / 4));
      const k = step / 4 - whole;
      const next = Math.min(points.length - 1, whole + 1);
      const mix = (list: readonly Point[], axis: 0 | 1) => list[whole]![axis] * (1 - k) + list[next]![axis] * k;
      own.push([mix(points, 0) + mix(across, 0) * side, mix(points, 1) + mix(across, 1) * side]);
    }
    line(pen, own, (width / bristles) * (1.1 + 0.7 * g()));
  }
}
