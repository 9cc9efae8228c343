/** For routes that may be open several times: the `key` among the parameters tells them apart. */
export const idByKey = ({ params }: { params?: any }): string | undefined =>
  params?.key === undefined || params.key === '' ? undefined : String(params.key);
