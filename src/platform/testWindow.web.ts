interface Choice {
  label: string;
  testId: string;
  onPress: () => void;
}

interface TestWindow {
  testId: string;
  /** Title for screen readers. */
  name: string;
  text: string;
  /** Element between the text and the buttons. */
  content?: HTMLElement;
  choices: readonly Choice[];
  /** Called when the Escape key closes the window. */
  onCancel: () => void;
}

function button({ label, testId, onPress }: Choice): HTMLButtonElement {
  const element = document.createElement('button');
  element.textContent = label;
  element.dataset.testid = testId;
  element.style.cssText = 'flex: 1; padding: 10px; font: inherit';
  element.onclick = onPress;
  return element;
}

/** Opens a window of the test build that stands in for an outside service. Answers a function that closes it. */
export function openTestWindow({ testId, name, text, content, choices, onCancel }: TestWindow): () => void {
  const dialog = document.createElement('dialog');
  dialog.dataset.testid = testId;
  dialog.setAttribute('aria-label', name);
  dialog.style.cssText = 'width: 300px; padding: 20px; border: 0; border-radius: 12px; font: 15px Roboto, sans-serif';
  const title = document.createElement('p');
  title.textContent = text;
  title.style.margin = '0 0 12px';
  const row = document.createElement('div');
  row.style.cssText = 'display: flex; gap: 8px';
  row.append(...choices.map(button));
  dialog.append(title, ...(content ? [content] : []), row);
  dialog.oncancel = onCancel;
  document.body.append(dialog);
  dialog.showModal();
  return () => dialog.remove();
}
