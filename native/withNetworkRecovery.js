const { CodeGenerator, withMainApplication } = require('expo/config-plugins');

const NETWORK = 'com.facebook.react.modules.network';
const HTTP2 = 'okhttp3.internal.http2';

/**
 * Lets Android recover from a bad connection as safely as iPhones do.
 *
 * - Retries: if the connection is lost while a request waits for its response, Android silently sends the request again.
 *   The server may already have handled it: an item would be in the cart twice, and a renewed login would be refused. So
 *   only GET requests are retried, and those that the server has not handled, because it refused them or had already
 *   closed the connection. The others fail, and the app checks whether they took effect.
 * - Pings: a connection can die unnoticed, for example if the Wi-Fi loses the internet. Android would use it for minutes,
 *   and each request would time out. A ping may take as long as a request, which is 30 seconds. A shorter limit would end
 *   requests in short dead spots, and on slow connections, where pings wait behind images.
 * - Timeout: if one of the server's addresses doesn't respond, as in a network with broken IPv6, Android would never try
 *   the others.
 * - Images: they have HTTP clients of their own, and would stay empty in both cases.
 * - Requests at once: Android would send only five to the same server, and the others would wait. A product's page sends
 *   twelve, so while searches are slow, nothing could be added to the cart or paid.
 */
module.exports = (config) =>
  withMainApplication(config, (android) => {
    android.modResults.contents = CodeGenerator.mergeContents({
      src: android.modResults.contents,
      comment: '//',
      tag: 'recover from a bad connection',
      anchor: /loadReactNative\(this\)/,
      offset: 1,
      // Over HTTP/1.1, a request may get a connection that the server has already closed. Reading from one that is still
      // open times out. Android never retries after a `ProtocolException`.
      newSrc: `    ${NETWORK}.OkHttpClientProvider.setOkHttpClientFactory(
      ${NETWORK}.OkHttpClientFactory {
        ${NETWORK}.OkHttpClientProvider.createClientBuilder()
          .pingInterval(30, java.util.concurrent.TimeUnit.SECONDS)
          .connectTimeout(10, java.util.concurrent.TimeUnit.SECONDS)
          .build()
      }
    )
    // A new connection doesn't know the server's limit yet, and requests beyond it fail. Until the server has named one,
    // each connection gets only five requests, as by default, and further requests open others.
    ${HTTP2}.Http2Connection.DEFAULT_SETTINGS[${HTTP2}.Settings.MAX_CONCURRENT_STREAMS] = 5
    // With a factory, React Native no longer adds its own cache.
    val cache = okhttp3.Cache(java.io.File(cacheDir, "http-cache"), 10L * 1024 * 1024)
    ${NETWORK}.NetworkingModule.setCustomClientBuilder(
      ${NETWORK}.CustomClientBuilder { client ->
        client.cache(cache)
        // All requests share the dispatcher.
        client.build().dispatcher.maxRequestsPerHost = 24
        client.addNetworkInterceptor { chain ->
          val request = chain.request()
          val connection = chain.connection()!!
          var mayRetry = request.method == "GET"
          if (!mayRetry && connection.protocol() == okhttp3.Protocol.HTTP_1_1) {
            val socket = connection.socket()
            socket.soTimeout = 1
            mayRetry = try {
              socket.getInputStream().read()
              true
            } catch (error: java.io.IOException) {
              error !is java.net.SocketTimeoutException
            }
            if (mayRetry) socket.close() else socket.soTimeout = chain.readTimeoutMillis()
          }
          try {
            chain.proceed(request)
          } catch (error: java.io.IOException) {
            // A refusal that arrives while the request is still being sent is only a suppressed error.
            val isRefused = (error.suppressed + error).any {
              it is ${HTTP2}.ConnectionShutdownException ||
                (it as? ${HTTP2}.StreamResetException)?.errorCode == ${HTTP2}.ErrorCode.REFUSED_STREAM
            }
            throw if (mayRetry || isRefused) error else java.net.ProtocolException(error.message)
          }
        }
      }
    )`,
    }).contents;
    return android;
  });
