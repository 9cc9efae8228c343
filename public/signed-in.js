// Microsoft's page cuts its window off from the app, which then can't read the address or close the window.
if (!window.opener) {
  new BroadcastChannel('korval-signed-in').postMessage(window.location.href);
  window.close();
}
