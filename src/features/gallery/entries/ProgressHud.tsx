/*
 * Shows the busy indicator in its forms, each opened by pressing a button; nothing is reported
 * back, because these calls ask no question.
 */
import { ProgressHUDMaskType, ProgressHud } from '@/ui/overlays/ProgressHud';
import { AnswerButton } from '../AnswerButton';
import type { GalleryEntry } from '../entry';

/**
 * Returns the handler instead of showing at once, so the indicator appears on the press and not on
 * the draw. No request runs here whose end could hide it, so a dismissal after 1500 ms stands in
 * for one.
 */
const forAWhile = (show: () => void) => () => {
  show();
  ProgressHud.dismissWithDelay(1500);
};

export const entry: GalleryEntry = {
  name: 'ProgressHud',
  from: '@/ui/overlays/ProgressHud',
  use: 'The app’s busy indicator: during(request) shows it until the answer is there. The page takes no touches meanwhile.',
  states: [
    { title: 'busy', render: () => <AnswerButton onPress={forAWhile(() => ProgressHud.show())} /> },
    {
      title: 'dark mask',
      render: () => <AnswerButton onPress={forAWhile(() => ProgressHud.show(ProgressHUDMaskType.Black))} />,
    },
    {
      title: 'status',
      render: () => <AnswerButton onPress={forAWhile(() => ProgressHud.showWithStatus('Placing your order'))} />,
    },
    {
      title: 'progress',
      // The progress is a fraction: 0.4 stands for 40 per cent.
      render: () => (
        <AnswerButton onPress={forAWhile(() => ProgressHud.showProgressWithStatus(0.4, 'Writing the file'))} />
      ),
    },
    { title: 'success', render: () => <AnswerButton onPress={() => ProgressHud.showSuccessWithStatus('Done')} /> },
    { title: 'error', render: () => <AnswerButton onPress={() => ProgressHud.showErrorWithStatus('Not saved')} /> },
  ],
};
