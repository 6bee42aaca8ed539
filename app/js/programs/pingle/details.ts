import './pingle.css';
import { pushButton } from '#shell/controls/form.ts';
import { make, picture } from '#shell/controls/make.ts';
import type { PingleContact } from '#shell/neighbours/pingle.ts';
import { t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { inOwnLanguage } from './english.ts';
import type { AppPingle, Profile } from './pingle.ts';
import { iconOfStatus } from './statuses.ts';

/** What a contact tells of himself. */
export function openDetails(contact: PingleContact): void {
  const id = `pingle_details_${contact.id}`;
  const rows = (
    ['nick', 'uin', 'name', 'email', 'city', 'country', 'age', 'gender', 'interests', 'statusNote'] as const
  )
    .filter((field) => contact[field])
    .flatMap((field) => [
      make('span', '', `${t(`pingle.${field}`)}:`),
      make('span', 'pingle-value', inOwnLanguage(contact[field])),
    ]);
  const close = pushButton(t('btn.close'), () => winManager.closeWindow(id), 'is-default is-cancel');
  const table = make('div', 'pingle-rows', ...rows);
  winManager.createWindow({
    id,
    title: `${contact.nick} - ${t('pingle.info')}`,
    icon: iconOfStatus(contact.status),
    width: 330,
    isDialog: true,
    resizable: false,
    content: make(
      'div',
      'pingle-dialog',
      make('div', 'pingle-head', picture(iconOfStatus(contact.status), 32), table),
      make('div', 'dialog-buttons', close),
    ),
  });
  close.focus();
}

const ownFields = [
  'nick',
  'firstName',
  'lastName',
  'email',
  'city',
  'country',
  'age',
  'gender',
  'interests',
  'statusNote',
] as const satisfies (keyof Profile)[];

/** What the user tells of himself. */
export function openProfile(app: AppPingle): void {
  const id = 'pingle_profile';
  const fields = ownFields.map((name) => {
    const field = make('input', 'field');
    const shown = inOwnLanguage(app.profile[name]);
    field.value = shown;
    field.maxLength = 80;
    field.ariaLabel = t(`pingle.${name}`);
    return { name, field, shown };
  });
  const close = () => winManager.closeWindow(id);
  const keep = () => {
    const changed = fields.filter(({ field, shown }) => field.value !== shown);
    const change: Partial<Profile> = Object.fromEntries(changed.map(({ name, field }) => [name, field.value.trim()]));
    if (app.saveProfile({ ...change, nick: change.nick || app.profile.nick })) close();
  };
  const uin = make('b', '', app.profile.uin);
  const rows = fields.flatMap(({ name, field }) => [make('span', '', `${t(`pingle.${name}`)}:`), field]);
  const opened = winManager.createWindow({
    id,
    title: t('pingle.details').replace('...', ''),
    icon: 'pingle-online',
    width: 340,
    isDialog: true,
    resizable: false,
  });
  if (opened.body.firstChild) return;
  opened.body.append(
    make(
      'div',
      'pingle-dialog',
      make('div', 'pingle-rows', make('span', '', `${t('pingle.uin')}:`), uin, ...rows),
      make(
        'div',
        'dialog-buttons',
        pushButton(t('btn.ok'), keep, 'is-default'),
        pushButton(t('btn.cancel'), close, 'is-cancel'),
      ),
    ),
  );
  fields[0]?.field.select();
  fields[0]?.field.focus();
}
