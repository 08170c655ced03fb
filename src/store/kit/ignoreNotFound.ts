/** For the `resend` of a deletion: a 404 means that the first attempt went through and only its reply was lost. */
export async function ignoreNotFound(sent: Promise<Response>) {
  const reply = await sent;
  return reply.status === 404 ? undefined : reply;
}
