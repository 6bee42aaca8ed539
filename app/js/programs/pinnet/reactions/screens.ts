import { answer } from '../hooks.ts';
import { appPinnet } from '../pinnet.ts';

let wasVisible = false;

/** What happens when another screen covers the desktop. */
answer({
  onBSOD(active) {
    if (!appPinnet.running) return;
    if (active) {
      appPinnet.show();
      appPinnet.setAccessory('halo', true);
      appPinnet.wakeUp(false);
      appPinnet.speak(
        'Кажется, произошел фатальный сбой 0E... Нажмите любую клавишу, а я помолюсь за сохранение данных.',
        [],
        '😇',
        0,
      );
    } else {
      appPinnet.setAccessory('halo', false);
      appPinnet.speak('Фух! Мы вернулись из синего экрана смерти. Orvane снова жива!');
    }
  },

  /** It steps out of the picture without a flight, and comes back the same way unless it was sent away meanwhile. */
  onScreensaver(active) {
    if (active) {
      wasVisible = appPinnet.visible;
      appPinnet.hideBalloon();
      appPinnet.container.style.display = 'none';
    } else if (wasVisible && appPinnet.visible) {
      appPinnet.container.style.display = 'flex';
      appPinnet.figure.refresh();
      appPinnet.updateBalloonPlacement(); // It may have spoken meanwhile, when it had no place.
    }
  },
});
