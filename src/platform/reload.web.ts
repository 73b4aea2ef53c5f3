/** With a link into the app, it opens the page that this names. */
export function reloadApp(link?: string): void {
  if (link) history.replaceState(history.state, '', link);
  window.location.reload();
}
