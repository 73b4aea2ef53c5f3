/** Reloads the page. With a link into the app, the page that it names opens. */
export function reloadApp(link?: string): void {
  if (link) history.replaceState(history.state, '', link);
  window.location.reload();
}
