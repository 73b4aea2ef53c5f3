interface Choice {
  label: string;
  testId: string;
  onPress: () => void;
}

interface TestWindow {
  testId: string;
  /** For screen readers. */
  name: string;
  text: string;
  /** Stands between the text and the buttons. */
  content?: HTMLElement;
  choices: readonly Choice[];
  /** Left by the Escape key. */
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

/** A window of the test build that stands in for an outside service. Answers how to close it. */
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
