import type { ComponentType, ReactNode } from 'react';
import type { Observable } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import type { Sibling } from '../overlays/RootLayer';
import { type AlertAction, AlertDialog } from './AlertDialog';
import { type AlertFamily, askByAlert, hideAlert, showAlert } from './showAlert';

interface Texts {
  title?: ReactNode;
  content?: ReactNode;
}

interface BasicDialogProps extends Texts {
  actions?: readonly AlertAction[];
  /** The key of the left button where no actions are given. */
  leave: 'button_cancel' | 'trading_discard';
  onConfirm: () => void;
  onCancel: () => void;
  dismissAble?: boolean;
  hideActions?: boolean;
}

function BasicDialog({ actions, leave, onConfirm, onCancel, ...dialog }: BasicDialogProps) {
  const $st = useStr();
  const pair = [
    { name: $st(leave), callBack: onCancel },
    { name: $st('trading_confirm'), callBack: onConfirm },
  ];
  return <AlertDialog {...dialog} onCancel={onCancel} actions={actions ?? pair} />;
}

interface ShowOptions extends Texts {
  /** One or two buttons in place of "cancel" and "confirm". Each closes the alert and then calls its `callBack`. */
  actions?: readonly AlertAction[];
  onConfirm?: () => void;
  /** Runs for every way out that isn't a button of its own, also when another alert takes this one's place. */
  onCancel?: () => void;
}

interface FamilyOptions extends ShowOptions {
  unDestroy?: boolean;
  dismissAble?: boolean;
  hideActions?: boolean;
  ofApp?: boolean;
}

function show(family: AlertFamily, leave: BasicDialogProps['leave'], options: FamilyOptions): Sibling {
  const { actions, onConfirm, onCancel, unDestroy = false, ofApp, ...dialog } = options;
  return showAlert({
    family,
    ofApp,
    onUnanswered: (how) => {
      if (how === 'replaced') onCancel?.();
    },
    draw: (settle) => (
      <BasicDialog
        {...dialog}
        leave={leave}
        actions={actions?.map((action) => ({ ...action, callBack: () => settle(action.callBack) }))}
        onConfirm={() => settle(() => onConfirm?.(), unDestroy)}
        onCancel={() => settle(() => onCancel?.())}
      />
    ),
  });
}

interface AskOptions extends Texts {
  /** One or two labels in place of "cancel" and "confirm"; the answer is the label. */
  buttons?: readonly string[];
}

/** Answers the pressed label; without labels "1" for confirm. Every other way out answers the empty text. */
const ask = (
  family: AlertFamily,
  leave: BasicDialogProps['leave'],
  { buttons, ...texts }: AskOptions,
  unDestroy = false,
): Observable<string> =>
  askByAlert(family, '', (answer) => (
    <BasicDialog
      {...texts}
      leave={leave}
      actions={buttons?.map((name) => ({ name, callBack: () => answer(name) }))}
      onConfirm={() => answer('1', unDestroy)}
      onCancel={() => answer('')}
    />
  ));

/** A notice or a question by callbacks. With `unDestroy` it stays after "confirm" until `ZorvikBasicAlertDestroy`. */
export const ZorvikBasicAlert = {
  show: (options: ShowOptions & { unDestroy?: boolean }): Sibling => show('basic', 'button_cancel', options),
  hide: (alert?: Sibling): void => alert?.destroy(),
};

export const ZorvikBasicAlertDestroy = (): void => hideAlert('basic');

export const ZorvikBasicAlertShow = ({ unDestroy, ...options }: AskOptions & { unDestroy?: boolean }) =>
  ask('basic', 'button_cancel', options, unDestroy);

/** As `ZorvikBasicAlert`; it may hold a view of its own, hide its buttons and close by a tap beside it. */
export const ZorvikAlert = {
  show: ({ contentView, ...options }: Omit<FamilyOptions, 'unDestroy'> & { contentView?: ReactNode }): Sibling =>
    show('zorvik', 'trading_discard', { ...options, content: contentView ?? options.content }),
  /** A dialog that draws itself, and closes by the `onClose` that it is given. */
  showComponent: (Component: ComponentType<{ onClose: () => void }>): Sibling =>
    showAlert({
      family: 'zorvik',
      onUnanswered: () => {},
      draw: (settle) => <Component onClose={() => settle(() => {})} />,
    }),
  hide: (alert?: Sibling): void => alert?.destroy(),
  destroy: (): void => hideAlert('zorvik'),
};

export const ZorvikAlertShow = (options: AskOptions): Observable<string> => ask('zorvik', 'trading_discard', options);
