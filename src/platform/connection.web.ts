/** Only some browsers tell the connection type, and none the carrier. */
export async function getConnection(): Promise<{ type?: string; carrier?: string | null }> {
  const { connection } = navigator as { connection?: { type?: string; effectiveType?: string } };
  return { type: connection?.type ?? connection?.effectiveType };
}
