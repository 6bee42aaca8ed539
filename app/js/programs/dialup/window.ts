/*
 * Draws the two windows of the dial-up connection: one for dialling, one for the connection that
 * stands. The dialling window hands AppDialUp a view through which messages and stages come back,
 * and its controls change the app's options directly. The status window takes the other way and
 * reads the app's figures once a second. Neither window owns the call: closing one does not hang
 * up.
 */
import './dial-up.css';
import type { Lifetime } from '#lib/lifetime.ts';
import { createSelect } from '#shell/controls/create-select.ts';
import { checkBox, group, pushButton } from '#shell/controls/form.ts';
import { make, picture } from '#shell/controls/make.ts';
import { inLanguage, showInLanguage, t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import type { AppDialUp } from './dial-up.ts';
import { type Lights, modemFace } from './modem-face.ts';
import { providers } from './providers.ts';
import { costOf, durationText, kilobytes } from './readings.ts';

const diallingId = 'app_dialup';
const statusId = 'app_dialup_status';

/**
 * Returns two nodes side by side for the grid of fields. The caption is a plain span, so the field
 * gets the same text as its ariaLabel.
 */
function row(label: string, field: HTMLElement): Node[] {
  field.ariaLabel = label;
  return [make('span', '', label), make('span', 'dialup-value', field)];
}
/**
 * Shows a value that cannot be edited; tabIndex -1 lets the Tab key pass over it.
 */
const fixed = (value: string, type = 'text') => {
  const field = make('input', 'field');
  Object.assign(field, { type, value, readOnly: true, tabIndex: -1 });
  return field;
};

export function openDialling(app: AppDialUp): void {
  const dialog = winManager.createWindow({
    id: diallingId,
    title: t('app.dialup'),
    icon: 'dialup',
    width: 350,
    isDialog: true,
    resizable: false,
  });
  if (dialog.body.firstChild) return;
  const { life, body } = dialog;
  const close = () => winManager.closeWindow(diallingId);
  // The content is rebuilt whole, replacing the old one, so a repeated run also gives the app a
  // new view that points at the new elements.
  showInLanguage(life, () => {
    winManager.setTitle(diallingId, t('app.dialup'));
    body.replaceChildren(diallingContent(app, close, life));
    body.querySelector<HTMLElement>('#btn-dialup-connect')?.focus();
  });
  // The call may outlast the window; without this the app would go on writing to elements that are
  // gone.
  life.onEnd(() => {
    app.view = undefined;
  });
}

function diallingContent(app: AppDialUp, close: () => void, life: Lifetime): HTMLElement {
  const phone = fixed('');
  const user = fixed('');
  const password = fixed('бумажка!', 'password');
  password.title = t('dialup.passwordNote');
  const tariff = make('p', 'dialup-tariff');
  const message = make('div', 'dialup-message sunken');
  message.id = 'dialup-status-msg';
  const face = modemFace();

  const showProvider = () => {
    const provider = app.provider();
    phone.value = provider.phone;
    user.value = provider.user;
    tariff.textContent = t(provider.tariff);
  };
  const choice = createSelect(
    {
      items: providers.map(({ id, name }) => ({ label: inLanguage(name), value: id })),
      value: app.provider().id,
      // The option is changed first, because showProvider reads the provider back from the app.
      onChange: (provider) => {
        app.changeOptions({ provider });
        showProvider();
      },
    },
    life,
  );
  const speaker = checkBox(t('dialup.speaker'), app.options.speaker, (isOn) => app.changeOptions({ speaker: isOn }));
  const redial = checkBox(t('dialup.redial'), app.options.redial, (isOn) => app.changeOptions({ redial: isOn }));
  const connect = pushButton(t('dialup.connect'), () => app.connect(), 'is-default');
  connect.id = 'btn-dialup-connect';
  // During a call the button breaks off the call and leaves the window open; a second press then
  // closes it.
  const cancel = () => {
    if (app.state === 'disconnected' || app.state === 'connected') close();
    else app.hangUp();
  };

  // Only "off" frees the button and the list. "busy" keeps them locked, since a redial may follow
  // and the provider must not change between tries.
  const showStage = (stage: string) => {
    face.show(stage);
    const isCalling = stage !== 'off';
    connect.disabled = isCalling;
    choice.disabled = isCalling;
  };
  app.view = {
    say: (markup) => {
      // Taken as HTML, so the caller has to escape plain text, as AppDialUp does with phone
      // numbers and the name of whoever holds the line.
      message.innerHTML = markup;
    },
    showStage,
    close,
  };
  showProvider();
  // A window opened in the middle of a call does not know the exact stage; it shows the handshake
  // lamps until the next stage is reported.
  showStage(app.state === 'disconnected' ? 'off' : 'handshake');
  message.textContent = t('dialup.ready');

  const fields = make(
    'div',
    'dialup-fields',
    ...row(t('dialup.provider'), choice.element),
    ...row(t('dialup.phone'), phone),
    ...row(t('dialup.user'), user),
    ...row(t('dialup.password'), password),
  );
  const head = make('div', 'dialup-head', picture('dialup', 32), tariff);
  const options = make('div', 'dialup-options', speaker.element, redial.element);
  const buttons = make('div', 'dialog-buttons', connect, pushButton(t('btn.cancel'), cancel, 'is-cancel'));
  return make('div', 'dialup', head, fields, options, face.element, message, buttons);
}

/** What a connection that stands has carried so far. */
export function openStatus(app: AppDialUp): void {
  const dialog = winManager.createWindow({
    id: statusId,
    title: t('dialup.status'),
    icon: 'dialup',
    width: 330,
    isDialog: true,
    resizable: false,
  });
  if (dialog.body.firstChild) return;
  const { life, body } = dialog;
  const close = () => winManager.closeWindow(statusId);
  const readings = make('div', 'dialup-readings');
  const face: Lights = modemFace();
  face.show('online');
  // Works everything out anew from the start time and the counters, so a late or missed tick
  // causes no drift.
  const show = () => {
    const { price } = app.provider();
    const passed = Date.now() - app.connectionStartTime;
    // Begun minutes count in full: 61 seconds at 1.5 by day cost 2 × 1.5, shown as 3.00.
    const cost = costOf(price, new Date(app.connectionStartTime), passed).toFixed(2);
    // The cost takes a decimal comma in the first language and a point in the second, "3,00" and
    // "3.00"; a price of 0 shows the text for a free line instead.
    const lines = [
      t('dialup.speed', app.lineText()),
      t('dialup.duration', durationText(passed)),
      t('dialup.bytesSent', kilobytes(app.bytesSent)),
      t('dialup.bytesRecv', kilobytes(app.bytesRecv)),
      price > 0 ? t('dialup.cost', inLanguage([cost.replace('.', ','), cost])) : t('dialup.free'),
    ];
    readings.replaceChildren(...lines.map((line) => make('div', '', line)));
  };
  const hangUp = () => {
    app.hangUp();
    close();
  };
  showInLanguage(life, () => {
    const name = inLanguage(app.provider().name);
    winManager.setTitle(statusId, `${name} - ${t('dialup.status')}`);
    // Fills the readings element, which is made once and placed again in each new body.
    show();
    body.replaceChildren(
      make(
        'div',
        'dialup',
        group(t('dialup.statusConnected', name), make('div', 'dialup-head', picture('network', 32), readings)),
        face.element,
        make(
          'div',
          'dialog-buttons',
          pushButton(t('btn.ok'), close, 'is-default is-cancel'),
          pushButton(t('dialup.hangUp'), hangUp),
        ),
      ),
    );
  });
  // Replaces the lines inside the readings and nothing else, so the buttons keep their focus from
  // second to second.
  life.every(1000, show);
  // Closes the window when the connection ends elsewhere, such as from the tray menu or when the
  // machine goes off. The signal removes the listener together with the window.
  window.addEventListener('connectivity-changed', () => window.isOnline === false && close(), { signal: life.signal });
  body.querySelector<HTMLElement>('.is-default')?.focus();
}
