/*
 * Turns a time into one drawn frame. For each render, stage works out the whole state of that
 * moment, and its key picks one of three painters: the man at the microphone, the poster or the
 * kindergarten window. They share one studio, built when the film is created, which holds the
 * renderer, the frame, the captions and the textures. Pictures are blended over one another, so
 * the order of the calls decides what covers what. Nothing is remembered between frames, and times
 * may be asked for in any order.
 */
import { Captions } from '#kits/films/captions.ts';
import { ease, FilmFrame, lerp, rise, within } from '#kits/films/frame.ts';
import { linesOf } from '#kits/films/speech.ts';
import { type TextureEntries, TextureTable } from '#kits/films/textures.ts';
import type { SpokenFilm } from '#kits/films/video.ts';
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Renderer } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { inLanguage } from '#shell/texts.ts';
import {
  BROW,
  brow,
  CARD,
  type CloseUp,
  cardPainter,
  child,
  clothesPainter,
  EYE,
  enlarged,
  eyeball,
  FACES,
  facePainter,
  father,
  fingers,
  H,
  iris,
  kindergarten,
  LIT,
  lid,
  logoDrawer,
  lowerLip,
  MOUTH,
  microphone,
  mouthDrawer,
  paintCloseA,
  paintCloseB,
  ratingDrawer,
  stagePainter,
  W,
  windowFrame,
} from './art.ts';
import { duration, speech } from './script.ts';
import { type Stage, stage } from './stage.ts';

const still = { clamp: true } as const;
const size = [1280, 720] as const;
/**
 * A function, so the language is asked for when the film is furnished and not when the module
 * loads.
 */
const notes = () => [
  inLanguage(['1. О будущем. (Пауза.) (Взгляд вдаль.)', '1. The future. (Pause.) (Gaze into distance.)']),
  inLanguage(['2. Год 4063.', '2. Year 4063.']),
  inLanguage(['3. Не говорить, что не играл.', '3. Do not say you have not played it.']),
  inLanguage(['4. НЕ ПЕРЕВОРАЧИВАТЬ!', '4. DO NOT TURN OVER!']),
];

/**
 * A close-up comes in three layers because they move differently: the backdrop drifts, the clothes
 * follow the body and the face also turns with the head.
 */
const layers = (key: CloseUp) => ({
  stage: [...size, stagePainter(key), still] as const,
  clothes: [...size, clothesPainter(key), still] as const,
  face: [...size, facePainter(key), still] as const,
});

/** All that the film is made of, built once. */
function furnish(r: Renderer) {
  const frame = new FilmFrame(r, { width: W, height: H });
  const captions = new Captions(frame);
  const [far, near] = [layers('closeA'), layers('closeB')];
  const pictures = {
    'stage closeA': far.stage,
    'clothes closeA': far.clothes,
    'face closeA': far.face,
    'stage closeB': near.stage,
    'clothes closeB': near.clothes,
    'face closeB': near.face,
    posterA: [...size, paintCloseA, still],
    posterB: [...size, paintCloseB, still],
    eyeball: [64, 64, eyeball, still],
    iris: [96, 96, iris, still],
    lid: [32, 64, lid, still],
    brow: [192, 64, brow, still],
    lip: [128, 48, lowerLip, still],
    mouth: [128, 96, mouthDrawer, still],
    rating: [256, 352, enlarged(64, 88, ratingDrawer), still],
    logo: [696, 192, enlarged(116, 32, logoDrawer), still],
    official: [520, 236, cardPainter([], true), still],
    notes: [780, 354, cardPainter(notes(), false), still],
    fingers: [120, 160, fingers, still],
    mic: [460, 460, microphone, still],
    kindergarten: [...size, kindergarten, still],
    window: [200, 188, windowFrame, still],
    child: [80, 120, child, still],
    father: [100, 180, father, still],
  } satisfies TextureEntries;
  const T = new TextureTable(r, pictures);
  return { r, frame, captions, far, near, pictures, T };
}
type Studio = ReturnType<typeof furnish>;
/**
 * The keys stay literal because pictures is checked with satisfies and not annotated. A misspelt
 * picture name, also one put together as `face ${key}`, therefore fails to compile.
 */
type Picture = keyof Studio['pictures'];

/** A picture with its middle at a place of whatever `under` moves. */
function show(
  studio: Studio,
  key: Picture,
  under: Matrix,
  x: number,
  y: number,
  w: number,
  h: number,
  turn = 0,
  options: DrawOptions = {},
) {
  const { frame, T, r } = studio;
  // Read it from the end: the unit square is centred on 0, 0, sized, turned, moved to x, y and
  // then carried by `under`. The minus before h turns the picture upright, and a negative w
  // mirrors it, which the brows and fingers use.
  const place = M4.chain(under, M4.translate(x, y, 0), M4.rotZ(turn), M4.scale(w, -h, 1), M4.translate(-0.5, -0.5, 0));
  // The options are spread last, so a caller can switch the blending off for a backdrop that
  // covers everything.
  r.draw(frame.square, place, { texture: T.get(key), blend: true, ...options });
}

/**
 * Zooms and turns about the point x, y, which itself moves only by dx, dy. With x 100 and zoom 2,
 * a point at 150 goes to 50, then 100, then 200.
 */
const around = (x: number, y: number, zoom: number, turn = 0, dx = 0, dy = 0): Matrix =>
  M4.chain(M4.translate(x + dx, y + dy, 0), M4.rotZ(turn), M4.scale(zoom), M4.translate(-x, -y, 0));

const whole = (studio: Studio, key: Picture, under: Matrix, options?: DrawOptions) =>
  show(studio, key, under, W / 2, H / 2, W, H, 0, options);

/**
 * The eyes are drawn first and the face over them, so they show only where the face layer is
 * transparent. Brows and mouth lie on the face and have to follow it.
 */
function drawHead(studio: Studio, now: Stage, key: CloseUp, body: Matrix): void {
  // Places and sizes on the face are shares of s, measured from its middle, so the same numbers
  // serve both close-ups. The sway of the head is given for an s of 140: 7 becomes 14 where s is
  // 280.
  const { x, y, s } = FACES[key];
  const { head, gaze, lids, brows, voice } = now;
  // It turns about the neck.
  const at = M4.mul(body, around(x, y + 0.6 * s, 1, head.turn, (head.x * s) / 140, (head.y * s) / 140));
  const put = (what: Picture, px: number, py: number, w: number, h: number, turn = 0, options?: DrawOptions) =>
    show(studio, what, at, x + px * s, y + py * s, w * s, h * s, turn, options);
  for (const side of [-1, 1]) {
    put('eyeball', side * EYE.x, EYE.y, 0.2, 0.12);
    put('iris', side * EYE.x + 0.042 * gaze[0], EYE.y + 0.002 + 0.027 * gaze[1], 0.084, 0.084);
    // Open, at 0, the lower edge of the lid is 0.062 above the middle of the eye, just clear of
    // the eyeball, which reaches up 0.06. Shut, at 1, that edge is 0.043 below the middle.
    put('lid', side * EYE.x, EYE.y - 0.132 + 0.105 * lids, 0.2, 0.14);
  }
  whole(studio, `face ${key}`, at);
  for (const side of [-1, 1])
    put('brow', side * BROW.x, BROW.y - 0.024 * brows.up, side * BROW.w, BROW.h, side * 0.2 * brows.worry);
  const open = clamp(voice.open);
  const w = MOUTH.w * (0.86 + 0.16 * voice.wide);
  // A nearly closed mouth is the lip alone. Otherwise the hole grows downwards and the lip, drawn
  // after it, hides its lower edge: fully open the hole ends 0.124 below MOUTH.y, and the lip
  // covers 0.093 to 0.143.
  if (open > 0.05) put('mouth', 0, MOUTH.y + 0.052 * open, w, 0.014 + 0.13 * open);
  put('lip', 0, MOUTH.y + 0.022 + 0.096 * open, w * 1.02, 0.05);
}

/**
 * Takes two matrices because a held card moves with his body, while a dropped one stays behind
 * under `plain` when the body has run off.
 */
function drawCard(studio: Studio, { card, key, t }: Stage, body: Matrix, plain: Matrix): void {
  const { x, y, s } = FACES[key as CloseUp];
  const texture = card.side >= 0 ? 'official' : 'notes';
  const grown = key === 'closeA' ? 0.9 : s / 138;
  // The turn is played by narrowing the card. The texture changes where side passes 0, when the
  // card is at its 3 percent minimum, so the swap is hardly seen.
  const w = Math.max(0.03, Math.abs(card.side)) * CARD.w * grown;
  const sways = 0.02 * Math.sin(t * 1.1);
  if (card.fallen > 0) {
    // It does not follow him. It takes its time.
    const k = card.fallen;
    // The swing dies out as k nears 1, so the card comes to rest under x whatever the sine says.
    // For k 0.5 it is half of sin 5.5, about -0.35, or 32 units to the left.
    const swing = Math.sin(k * 11) * (1 - k);
    show(
      studio,
      texture,
      plain,
      x + 90 * swing,
      lerp(y + 150, H - 18, ease(k)),
      CARD.w,
      CARD.h * lerp(1, 0.5, k),
      0.5 * swing + 0.05 * k,
    );
    // Nobody holds it now, so the fingers below are left out.
    return;
  }
  // The limit of H - 30 keeps the middle of the card in the picture when the face is large. The
  // lowering, once he looks up, is added after the limit and may go past it.
  const [cx, cy] = [x, Math.min(H - 30, y + 1.02 * s) + (key === 'closeA' ? 0 : 6) + card.low + 3 * Math.sin(t * 1.7)];
  show(studio, texture, body, cx, cy, w, CARD.h * grown, sways);
  for (const side of [-1, 1])
    show(studio, 'fingers', body, cx + side * (w / 2 - 10 * grown), cy + 8, -side * 52 * grown, 70 * grown, sways);
}

/**
 * Works from back to front: backdrop, clothes, head, card, microphone. The backdrop takes only 0.4
 * of the zoom, so 1.16 on the man is 1.124 behind him.
 */
function drawMan(studio: Studio, now: Stage): void {
  const { zoom, away, t } = now;
  const key = now.key as CloseUp;
  const { x, y } = FACES[key];
  // What is far away moves less.
  whole(
    studio,
    `stage ${key}`,
    around(W / 2, H / 2, 1.06 + (zoom - 1) * 0.4, 0, 4 * Math.sin(t * 0.4), 2 * Math.sin(t * 0.31)),
    { blend: false },
  );
  const plain = around(x, y, zoom);
  const stretched = away < 0 ? M4.scale(1.25, 0.96, 1) : M4.ident();
  // The stretch happens about the bottom edge below his face, before the zoom. The shift comes
  // last, so `away` counts in units of the frame and the zoom does not enlarge it.
  const body = M4.chain(
    M4.translate(away, 1.5 * Math.sin(t * 1.4), 0),
    plain,
    M4.translate(x, H, 0),
    stretched,
    M4.translate(-x, -H, 0),
  );
  // The run ends at -1016, so from then on he is not drawn, while the card goes on falling.
  if (away > -1000) {
    whole(studio, `clothes ${key}`, body);
    drawHead(studio, now, key, body);
  }
  drawCard(studio, now, body, plain);
  const near = now.mic;
  const [mx, my] =
    key === 'closeA' ? [lerp(590, 520, near), lerp(322, 282, near)] : [lerp(625, 572, near), lerp(330, 300, near)];
  // Drawn without the body's matrix, so the microphone neither zooms nor runs away with him.
  show(studio, 'mic', M4.ident(), mx + 40, my + 40 + 2 * Math.sin(t * 2.1), 230, 230, 0.02 * Math.sin(t * 1.3));
}

function drawPoster(studio: Studio, { t, zoom }: Stage): void {
  const { frame, captions } = studio;
  // Seconds since the poster came up. The number equals moments.poster and has to move together
  // with it.
  const since = t - 48.6;
  // Two pictures on two beats.
  if (since < 0.5) whole(studio, 'posterA', around(W / 2, H / 2, zoom * 1.1), { blend: false });
  else whole(studio, 'posterB', around(W / 2, H / 2, zoom * 1.3, 0, -92), { blend: false });
  // The tint lies over the picture and under the lettering, so only the picture gets darker.
  frame.rect(0, 0, W, H, { flat: [0.02, 0.03, 0.08, 0.34], blend: true });
  // A scale that drops from 1.7 to 1 within 0.2 seconds, as if the thing were slapped on. Squaring
  // slows the end: with half of the rise left it is already 1.175.
  const lands = (from: number) => 1 + 0.7 * (1 - rise(since, from, from + 0.2)) ** 2;
  if (since > 0.5)
    show(studio, 'logo', M4.ident(), 398, 128, 406 * lands(0.5), 112 * lands(0.5), -0.03, {
      alpha: rise(since, 0.5, 0.7),
    });
  if (since > 1.3)
    show(studio, 'rating', M4.ident(), 584, 278, 76 * lands(1.3), 104 * lands(1.3), 0, {
      alpha: rise(since, 1.3, 1.5),
    });
  captions.begin();
  const k = clamp((since - 1.9) / 0.3);
  if (k > 0)
    captions.text(
      inLanguage(['УЖЕ В МАГАЗИНАХ', 'ALREADY IN SHOPS']),
      0.6,
      0.79,
      { size: 0.08, shadow: 0.7, weight: 900 },
      { alpha: k },
    );
}

/** The last child looks out of the last window. Somebody is coming. */
function drawDima(studio: Studio, { t, zoom }: Stage): void {
  const { frame, captions, r } = studio;
  const [x, y, w, h] = LIT;
  const at = around(x + w / 2, y + h / 2, zoom, 0, 0, -4);
  whole(studio, 'kindergarten', at, { blend: false });
  const comes = rise(t, 55.15, 55.65);
  // The absolute sine makes separate hops of about 0.29 seconds each. It starts from 0 at 55.5, so
  // the child does not jump into the movement.
  const hops = t > 55.5 ? 5 * Math.abs(Math.sin((t - 55.5) * 11)) : 0;
  const waits = 2.5 * Math.sin(t * 1.6) * (1 - comes);
  const pane = () =>
    r.draw(frame.square, M4.chain(at, M4.translate(x, y, 0), M4.scale(w, h, 1)), { flat: [1, 1, 1, 1] });
  // The father starts 30 beyond the right edge of the pane and stops at x + 58, beside the child
  // at x + 28. The pane has the size of LIT and bounds what is seen of them.
  r.inside(pane, () => {
    if (comes > 0) show(studio, 'father', at, lerp(x + w + 30, x + 58, comes), y + h - 30, 42, 75, 0.03);
    show(studio, 'child', at, x + 28 + waits, y + h - 20 - hops, 30, 45);
  });
  show(studio, 'window', at, x + w / 2, y + h / 2, 100, 94);
  for (let flake = 0; flake < 70; flake++) {
    // A flake's place follows from its number and the time alone, and the remainder brings it back
    // to the top. Flake 7 falls 26 + 2 * 9, or 44 units a second.
    const [fx, fy] = [(flake * 97.3 + 9 * Math.sin(t + flake)) % W, (flake * 61.7 + t * (26 + (flake % 5) * 9)) % H];
    frame.rect(fx, fy, 2 + (flake % 3), 2 + (flake % 3), { flat: [0.95, 0.97, 1, 0.75], blend: true });
  }
  captions.begin();
  const caption = { size: 0.07, shadow: 0.7, weight: 900 } as const;
  // This shares its place with the line about the kindergarten, which has faded out by 55.65,
  // before this one begins at 56.
  captions.text(inLanguage(['ЗАБРАЛИ', 'COLLECTED']), 0.5, 0.945, caption, { alpha: rise(t, 56, 56.3) });
  captions.text(
    inLanguage(['ДИМА', 'DIMA']),
    0.5,
    0.855,
    { ...caption, size: 0.1, colour: '#f4e43a', italic: true },
    { alpha: rise(t, 53, 53.3) },
  );
  captions.text(inLanguage(['ЕЩЁ В САДИКЕ', 'STILL AT KINDERGARTEN']), 0.5, 0.945, caption, {
    alpha: rise(t, 53.9, 54.2) * (1 - comes),
  });
}

export const film: SpokenFilm = {
  duration,
  lines: linesOf(speech),
  aspect: 16 / 9,
  create(r) {
    const studio = furnish(r);
    const { frame, captions, pictures, T } = studio;
    return {
      *warm() {
        const keys = Object.keys(pictures);
        for (const [at, key] of keys.entries()) {
          T.get(key);
          // Yielding after each picture lets the caller do other work in between. The last value
          // is exactly 1.
          yield (at + 1) / keys.length;
        }
      },
      render(time) {
        const now = stage(time);
        // This t is already held between 0 and the duration, so the painters use it and not the
        // raw time.
        const { t, key, flash } = now;
        frame.clear();
        frame.overlay(W, H, frame.main, { fx: { grain: 0.022, vignette: 0.24, time: t } });
        if (key === 'poster') drawPoster(studio, now);
        else if (key === 'dima') drawDima(studio, now);
        else {
          drawMan(studio, now);
          captions.begin();
          captions.strip(
            inLanguage(['МАРК ДРАВЕЛЬ', 'MARK DRAVEL']),
            inLanguage(['актёр, голос будущего', 'actor, voice of the future']),
            within(t, 2, 7, 0.5),
            { y: 0.07, x: 0.04 },
          );
          captions.strip(
            inLanguage(['МАРК ДРАВЕЛЬ', 'MARK DRAVEL']),
            inLanguage(['папа', 'dad']),
            within(t, 45, 48.4, 0.4),
            { y: 0.4, x: 0.3, size: 0.09 },
          );
          frame.flash(flash);
        }
        // Starts at 1, is gone by 0.4 seconds and is back at 1 by 58.55, shortly before the end.
        const fade = Math.max(1 - rise(t, 0, 0.4), rise(t, duration - 0.5, duration - 0.05));
        // One key serves several shots, so the number of the shot is what tells two cuts to closeA
        // apart.
        return { polys: frame.polys, shot: { scene: key, cam: String(now.shot) }, fade };
      },
    };
  },
};
