/** Opens the browser's own file dialog. The list is empty if the user chose nothing; older browsers then never answer. */
export const chooseFiles = (accept: string, multiple = false): Promise<File[]> =>
  new Promise((resolve) => {
    const input = document.createElement('input');
    Object.assign(input, { type: 'file', accept, multiple, hidden: true });
    const answer = () => {
      input.remove();
      resolve([...(input.files ?? [])]);
    };
    input.onchange = answer;
    input.oncancel = answer;
    // Safari clears away an input that stands nowhere in the page while its dialog is open, and the choice is lost.
    document.body.append(input);
    input.click();
  });
