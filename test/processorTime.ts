/** How long this process has kept the processor busy, in milliseconds: other programs don't count. */
export function processorTime(): number {
  const { user, system } = process.cpuUsage();
  return (user + system) / 1000;
}
