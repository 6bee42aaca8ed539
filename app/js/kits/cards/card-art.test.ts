import { expect, test } from 'vitest';
import { i18n } from '#shell/texts.ts';
import { backDesigns } from './backs.ts';
import { CardArt, H, type Rank, type Suit, W } from './card-art.ts';

async function pixelsOf(address: string): Promise<(x: number, y: number) => string> {
  const picture = new Image();
  picture.src = address;
  await picture.decode();
  const canvas = document.createElement('canvas');
  Object.assign(canvas, { width: W, height: H });
  const context = canvas.getContext('2d')!;
  context.drawImage(picture, 0, 0);
  const { data } = context.getImageData(0, 0, W, H);
  return (x, y) => data.slice((y * W + x) * 4, (y * W + x) * 4 + 4).join();
}
const ranks: Rank[] = ['A', '2', '3', '4', '5', '6', '7', '8', '9', '10', 'J', 'Q', 'K'];
const suits: Suit[] = ['clubs', 'diamonds', 'hearts', 'spades'];

test('every card is another picture, has round corners and shows the same upside down', async () => {
  const faces = ranks.flatMap((rank) => suits.map((suit) => ({ rank, address: CardArt.face(rank, suit) })));
  expect(new Set(faces.map(({ address }) => address)).size).toBe(52);
  for (const { rank, address } of faces) {
    const at = await pixelsOf(address);
    for (const x of [0, W - 1]) for (const y of [0, H - 1]) expect(at(x, y)).toBe('0,0,0,0');
    for (let y = 0; y < 24; y++) {
      for (let x = 0; x < 11; x++) expect(at(W - 1 - x, H - 1 - y), `${rank} ${x},${y}`).toBe(at(x, y));
    }
  }
});

test('the corners follow the language, and each picture is painted once', () => {
  const russian = CardArt.face('Q', 'spades');
  expect(CardArt.face('Q', 'spades')).toBe(russian);
  i18n.setLanguage('en');
  const english = CardArt.face('Q', 'spades');
  i18n.setLanguage('ru');
  expect(english).not.toBe(russian);
  expect(CardArt.face('Q', 'spades')).toBe(russian);
});

test('every back is a design of its own, and an unknown one is woven', () => {
  expect(new Set(backDesigns.map((design) => CardArt.back(design))).size).toBe(backDesigns.length);
  expect(CardArt.back('constructor')).toBe(CardArt.back('weave'));
});
