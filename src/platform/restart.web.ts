export async function restart(_reason?: string): Promise<void> {
  window.location.reload();
}
