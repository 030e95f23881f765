export async function recoverCart() {}
