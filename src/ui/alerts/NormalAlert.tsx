/*
 * Asks questions with two buttons in two ways. `NormalAlert` gives its answer through an
 * Observable, while `showConfirm` calls back and leaves the closing to its caller. Both draw an
 * `AlertDialog`, whose last button is the primary one, so the order of the actions matters.
 */
import type { ReactNode } from 'react';
import type { Observable } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import type { Sibling } from '../overlays/RootLayer';
import { AlertDialog } from './AlertDialog';
import { askByAlert, showAlert } from './showAlert';

interface NormalAlertOptions {
  title?: ReactNode;
  content?: ReactNode;
  leftText: string;
  rightText: string;
  ofApp?: boolean;
}

/** A question with two buttons. Leaving it by the back button answers "left". */
export const NormalAlert = (options: NormalAlertOptions): Observable<'left' | 'right'> =>
  askByAlert<'left' | 'right'>(
    'normal',
    'left',
    (answer) => (
      <AlertDialog
        title={options.title}
        content={options.content}
        onCancel={() => answer('left')}
        actions={[
          { name: options.leftText, callBack: () => answer('left') },
          { name: options.rightText, callBack: () => answer('right') },
        ]}
      />
    ),
    options.ofApp,
  );

interface ConfirmTexts {
  title?: ReactNode;
  content?: ReactNode;
  okText?: string;
  cancelText?: string;
}

interface ConfirmDialogProps extends ConfirmTexts {
  onOk: () => void;
  onCancel: () => void;
}

/**
 * The default labels are looked up here because `useStr` is a hook and `showConfirm` is a plain
 * function. Only a missing label is replaced; an empty text stays empty.
 */
function ConfirmDialog({ title, content, okText, cancelText, onOk, onCancel }: ConfirmDialogProps) {
  const $st = useStr();
  return (
    <AlertDialog
      title={title}
      content={content}
      actions={[
        { name: cancelText ?? $st('button_cancel'), callBack: onCancel },
        { name: okText ?? $st('button_confirm'), callBack: onOk },
      ]}
    />
  );
}

interface ConfirmOptions extends ConfirmTexts {
  onOk?: (close: () => void) => void;
  onCancel?: (close: () => void) => void;
}

/** A question that stays open while its work is done. It closes when a callback calls the `close` that it was given. */
export function showConfirm({ onOk, onCancel, ...texts }: ConfirmOptions): Sibling {
  // `dialog` is assigned only after this function is made, so `close` may run only once
  // `showAlert` has returned.
  const close = () => dialog.destroy();
  const dialog = showAlert({
    family: 'confirm',
    // Being replaced by another alert counts as a cancel; other unanswered endings call nothing.
    onUnanswered: (how) => {
      if (how === 'replaced') onCancel?.(close);
    },
    // The `true` keeps the alert open after a press. A given callback must therefore call `close`
    // itself, perhaps after a request has ended; cancel closes at once only when no `onCancel` was
    // given.
    draw: (settle) => (
      <ConfirmDialog
        {...texts}
        onOk={() => settle(() => onOk?.(close), true)}
        onCancel={() => settle(() => (onCancel ? onCancel(close) : close()), true)}
      />
    ),
  });
  return dialog;
}
