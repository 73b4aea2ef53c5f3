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
  /** Text key of the left button, when no `actions` are given. */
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
  /** One or two buttons that replace "cancel" and "confirm". Each closes the alert, then calls its `callBack`. */
  actions?: readonly AlertAction[];
  onConfirm?: () => void;
  /**
   * Called when the user leaves without one of the `actions` or "confirm", and when another alert replaces this one.
   */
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
  /** One or two labels that replace "cancel" and "confirm". The alert answers with the pressed label. */
  buttons?: readonly string[];
}

/**
 * Asks a question, and answers the pressed label; without labels, "1" for "confirm". Closing the alert in any other way
 * answers an empty text.
 */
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

/**
 * A notice or a question that answers by callbacks. With `unDestroy` it stays open after "confirm" until
 * `ZorvikBasicAlertDestroy` is called.
 */
export const ZorvikBasicAlert = {
  show: (options: ShowOptions & { unDestroy?: boolean }): Sibling => show('basic', 'button_cancel', options),
  hide: (alert?: Sibling): void => alert?.destroy(),
};

export const ZorvikBasicAlertDestroy = (): void => hideAlert('basic');

export const ZorvikBasicAlertShow = ({ unDestroy, ...options }: AskOptions & { unDestroy?: boolean }) =>
  ask('basic', 'button_cancel', options, unDestroy);

/**
 * Works like `ZorvikBasicAlert`. It can also show a view of its own, hide its buttons, and close by a tap beside it.
 */
export const ZorvikAlert = {
  show: ({ contentView, ...options }: Omit<FamilyOptions, 'unDestroy'> & { contentView?: ReactNode }): Sibling =>
    show('zorvik', 'trading_discard', { ...options, content: contentView ?? options.content }),
  /** Shows a dialog that draws everything itself, and closes by calling `onClose`. */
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
