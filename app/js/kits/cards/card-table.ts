import './cards.css';
import type { Lifetime } from '#lib/lifetime.ts';
import { make } from '#shell/controls/make.ts';

/** A card's element and where its upper left corner lies. */
export interface LaidCard {
  card: HTMLElement;
  x: number;
  y: number;
}

/** The green cloth. A card keeps its element from deal to deal, so a press, a second click and a drag find it again. */
export class CardTable {
  readonly element = make('div', 'card-table');
  private readonly cards = new Map<number, HTMLElement>();

  /** The element of a card, made when it is first asked for. */
  card(id: number): HTMLElement {
    let card = this.cards.get(id);
    if (!card) {
      card = make('div', 'playing-card');
      card.dataset.id = String(id);
      this.cards.set(id, card);
    }
    return card;
  }

  /** Shows these cards, the last one on top, and takes all others from the table. */
  lay(laid: readonly LaidCard[]): void {
    laid.forEach(({ card, x, y }, depth) => {
      card.style.left = `${x}px`;
      card.style.top = `${y}px`;
      card.style.zIndex = String(depth + 1);
      if (!card.isConnected) this.element.append(card);
    });
    const shown = new Set(laid.map(({ card }) => card));
    for (const card of this.cards.values()) if (!shown.has(card)) card.remove();
  }

  /** The number of the card under the pointer. */
  idOf({ target }: Event): number | undefined {
    const card = target instanceof Element && target.closest<HTMLElement>('.playing-card');
    return card ? Number(card.dataset.id) : undefined;
  }
}

export function showPicture(card: HTMLElement, address: string): void {
  if (card.dataset.picture === address) return;
  card.dataset.picture = address;
  card.style.backgroundImage = address && `url("${address}")`;
}

/**
 * Lets cards follow the pointer from this press to its release, and tells how far they were carried. Escape takes them
 * back: then it was nowhere.
 */
export function carryCards(
  press: PointerEvent,
  cards: readonly HTMLElement[],
  done: (dx: number, dy: number) => void,
  owner: Lifetime,
): void {
  const life = owner.child();
  const { signal } = life;
  const holder = cards[0]!;
  let [dx, dy] = [0, 0];
  const show = (transform: string) => {
    for (const card of cards) card.style.transform = transform;
  };
  cards.forEach((card, index) => {
    card.style.zIndex = String(1000 + index);
    card.classList.add('is-carried');
  });
  life.onEnd(() => {
    show('');
    for (const card of cards) card.classList.remove('is-carried');
  });
  const end = () => {
    life.end();
    done(dx, dy);
  };
  const takeBack = () => {
    [dx, dy] = [0, 0];
    end();
  };
  holder.setPointerCapture(press.pointerId);
  holder.addEventListener(
    'pointermove',
    ({ clientX, clientY }) => {
      dx = Math.round(clientX - press.clientX);
      dy = Math.round(clientY - press.clientY);
      show(`translate(${dx}px, ${dy}px)`);
    },
    { signal },
  );
  holder.addEventListener('pointerup', end, { signal });
  holder.addEventListener('pointercancel', takeBack, { signal });
  document.addEventListener(
    'keydown',
    (event) => {
      if (event.key !== 'Escape') return;
      event.stopPropagation();
      takeBack();
    },
    { signal, capture: true },
  );
}
