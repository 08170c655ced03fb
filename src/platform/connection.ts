import { getCarrierNameAsync } from 'expo-cellular';
import { getNetworkStateAsync } from 'expo-network';

/** Neither needs a permission that the user is asked for. iOS doesn't tell apps the carrier. */
export async function getConnection(): Promise<{ type?: string; carrier?: string | null }> {
  const [network, carrier] = await Promise.all([
    getNetworkStateAsync().catch(() => undefined),
    getCarrierNameAsync().catch(() => undefined),
  ]);
  return { type: network?.type?.toLowerCase(), carrier };
}
