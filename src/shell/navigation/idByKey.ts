/** For routes that can be open several times: their parameter `key` tells them apart. */
export const idByKey = ({ params }: { params?: any }): string | undefined =>
  params?.key === undefined || params.key === '' ? undefined : String(params.key);
