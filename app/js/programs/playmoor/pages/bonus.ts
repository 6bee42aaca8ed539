/*
 * Shows the readers' paintings, the leftover articles and a button for the sheep, all inside one
 * container. Opening a painting or an article replaces the container's content, and the way back
 * builds the overview again. The page number of the program does not change meanwhile, so leafing
 * with the frame's arrows leaves the bonus page altogether.
 */
import { make, setTip } from '#shell/controls/make.ts';
import { gallery, galleryAddress } from '#shell/films/gallery.ts';
import { type Article, articles } from '../articles.ts';
import { button, heading, paragraphs } from '../parts.ts';
import { say } from '../say.ts';
import type { Stage } from '../stage.ts';

/** Paintings of the readers, texts that did not fit, and the sheep. */
export function bonusPage(stage: Stage): Node {
  const place = make('div');
  // Refers to overview, which is defined further down, so it must not be called before that
  // definition has run.
  const back = () => place.replaceChildren(overview());
  const showPainting = (index: number) => {
    const painting = gallery[(index + gallery.length) % gallery.length]!;
    const shown = make('img', 'pm-painting');
    shown.src = galleryAddress(painting);
    shown.alt = painting.title;
    place.replaceChildren(
      make(
        'div',
        'pm-exhibit',
        shown,
        heading(`«${painting.title}»`),
        make('p', '', painting.author),
        make(
          'div',
          'pm-buttons',
          button('◄', () => showPainting(index - 1)),
          button(say('К выставке', 'To the exhibition'), back),
          button('►', () => showPainting(index + 1)),
        ),
      ),
    );
  };
  // The text goes into a pre element, which keeps the line breaks and spacing of the article.
  const showArticle = ({ title, text }: Article) =>
    place.replaceChildren(
      make(
        'div',
        '',
        heading(title),
        make('pre', 'pm-paper', text),
        make('div', 'pm-buttons', button(say('Назад', 'Back'), back)),
      ),
    );
  // The button for this is laid out only if spawnSheep existed when the overview was built; the
  // optional calls cover its absence later and a missing playSound.
  const callSheep = () => {
    window.appFleecy?.spawnSheep?.();
    window.appFleecy?.playSound?.('baa');
  };
  const overview = () =>
    make(
      'div',
      '',
      heading(say('Картины читателей, нарисованные мышью', 'Paintings by readers, made with a mouse')),
      make(
        'div',
        'pm-gallery',
        ...gallery.map((painting, index) => {
          // The index is that of the painting in the gallery, which is what showPainting expects.
          // The empty caption gives way to the small picture.
          const frame = button('', () => showPainting(index), 'pm-frame');
          const small = make('img');
          small.src = galleryAddress(painting);
          small.alt = painting.title;
          // The frame itself holds no text, so title and author are found in the tip.
          setTip(frame, `«${painting.title}», ${painting.author}`);
          frame.replaceChildren(small);
          return frame;
        }),
      ),
      heading(say('Не влезло в журнал', 'Did not fit into the magazine (in Russian)')),
      make(
        'div',
        'pm-articles',
        ...articles.map((article) => button(article.title, () => showArticle(article), 'pm-film')),
      ),
      ...(window.appFleecy?.spawnSheep
        ? [
            heading(say('И ещё', 'One more thing')),
            paragraphs(
              say(
                'Овца с обложки живёт на диске. Иногда она не против погулять.',
                'The sheep of the cover lives on the disc. Sometimes she does not mind a walk.',
              ),
            ),
            button(say('Выпустить овцу', 'Let the sheep out'), callSheep),
          ]
        : []),
    );
  // Fills the container before it is returned; without this call the page would come up blank.
  back();
  stage.life.onEnd(() => place.replaceChildren());
  return place;
}
