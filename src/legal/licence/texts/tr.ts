/*
 * Holds the Turkish text of the end user licence agreement as one constant of nested arrays, with
 * no logic of its own. The outer array keeps the paragraphs in reading order, and each inner array
 * holds the pieces of one paragraph. Pieces are either literal text or values taken from the
 * shared `links` object, so addresses are never typed into the translation itself. Clauses refer
 * to one another by number inside the text, which makes the order and numbering of the paragraphs
 * part of the content. The type `Wording` sets the shape the constant must fit.
 */
import { links, type Wording } from '../../wording';

/**
 * Pieces of a paragraph carry their own spaces: in section 3 the text before `links.privacy` ends
 * with a space and the text after it starts with one, so joining the three without a separator
 * reads correctly. Section numbers are plain text, so inserting a clause means correcting every
 * reference by hand: the opening notice points to 37, section 2 to 23, section 33 to 22, section
 * 39 to 19 and 20, and the paragraph after 18 lists the surviving sections. Capitals are typed out
 * because `toUpperCase()` without a Turkish locale turns "i" into "I", not "İ". The first entry is
 * empty, so the title sits at index 1.
 */
export const tr: Wording = [
  [],
  ['SON KULLANICI LİSANS SÖZLEŞMESİ'],
  [
    'UYUŞMAZLIKLARIN ÇÖZÜMÜNE İLİŞKİN BİLDİRİM. Bu sözleşme, sizinle aygıtınızda ve ambalajında üretici olarak belirtilen şirket (“biz”, “bize” ve “bizim”) arasındadır. Anlaşamazsak 37. bölüm uygulanır: önce birlikte çözüm ararız, ancak ondan sonra mahkeme karar verebilir. Lütfen kabul etmeden önce bu bölümü dikkatle okuyun.',
  ],
  [
    '1. SÖZLEŞMENİN KAPSAMI. Bu sözleşme; bu uygulamayı, depolama aygıtınızda çalışan yazılımı, ikisini bağlayan çevrimiçi hizmetleri ve bunlar için sağladığımız tüm güncelleme ve talimatları kapsar. Bunların tümüne “Yazılım” denir. “Aygıt”, Yazılımla kullandığınız depolama aygıtımızdır. “İçerik”, sizin veya davet ettiğiniz kişilerin bir Aygıtta sakladığı ya da Yazılımla gönderdiği fotoğraf, video, belge ve diğer dosyalardır. Yazılım size satılmaz, lisanslanır. Aygıtın kendisi ayrı bir sınırlı garanti kapsamındadır.',
  ],
  [
    '“KABUL EDİYORUM” DÜĞMESİNE DOKUNARAK YA DA YAZILIMI YÜKLEYEREK VEYA KULLANARAK BU SÖZLEŞMEYİ KABUL EDERSİNİZ. AYRICA ',
    links.privacyInCapitals,
    ' ADRESİNDEKİ GİZLİLİK BİLDİRİMİMİZİ OKUDUĞUNUZU VE ',
    links.conductInCapitals,
    ' ADRESİNDEKİ KABUL EDİLEBİLİR KULLANIM POLİTİKAMIZA UYACAĞINIZI ONAYLARSINIZ.',
  ],
  [
    'BU SÖZLEŞMEYİ KABUL ETMİYORSANIZ YAZILIMI YÜKLEMEYİN VE KULLANMAYIN. BU DURUMDA AYGITI, SATIN ALDIĞINIZ MAĞAZAYA O MAĞAZANIN İADE KOŞULLARI VE SATIN ALMANIZA UYGULANAN HUKUK UYARINCA İADE EDEBİLİRSİNİZ.',
  ],
  [
    'Bu sözleşmeyi yalnızca yaşadığınız yerde bağlayıcı sözleşme yapabilecek yaştaysanız kabul edebilirsiniz. Değilseniz veliniz veya vasiniz sizin adınıza okuyup kabul etmelidir. Yazılımı bir işletme veya başka bir kuruluş için kullanıyorsanız sözleşmeyi onun adına kabul eder ve buna yetkili olduğunuzu onaylarsınız; “siz” o kuruluşu da ifade eder.',
  ],
  [
    '2. LİSANSINIZ. Bu sözleşmeye uyduğunuz sürece İçeriğinizi saklamak, görüntülemek, paylaşmak ve korumak için Yazılımı sahibi olduğunuz veya denetiminizdeki telefon, tablet ve bilgisayarlara ve Aygıtınıza yükleyip kullanabilirsiniz. Bu izin kişiseldir, ücretsizdir, münhasır değildir ve yalnızca 23. bölüm uyarınca geri alınabilir. Yüklenebilir Yazılımın bir yedek kopyasını alabilirsiniz. Size açıkça verilmeyen tüm haklarımız saklıdır.',
  ],
  [
    '3. GİZLİLİK. Yazılımın çalışması için siz, Aygıtınız ve kullanım biçimi hakkında bazı bilgiler gerekir. Gizlilik bildirimimiz neleri neden topladığımızı, ne kadar sakladığımızı ve seçeneklerinizi açıklar. Bildirimi ',
    links.privacy,
    ' adresinde okuyabilirsiniz. İçeriğiniz Aygıtınızda kalır. Örneğin destek talebinde olduğu gibi siz istemedikçe veya yasa zorunlu kılmadıkça İçeriğinize bakmayız.',
  ],
  [
    '4. KABUL EDİLEBİLİR KULLANIM. Sizin ve davet ettiğiniz kişilerin Yazılımla yaptıklarından siz sorumlusunuz. Bu sözleşmenin parçası olan ve ',
    links.conduct,
    ' adresinde okunabilen kabul edilebilir kullanım politikamıza uymayı kabul edersiniz. Özellikle Yazılımı yasaları çiğnemek, başkalarına zarar vermek veya onları taciz etmek, zararlı program yaymak ya da kullanma hakkınız olmayan materyali saklamak veya paylaşmak için kullanmayın.',
  ],
  [
    '5. GÜNCELLEMELER. Hataları gideren, güvenlik açıklarını kapatan ya da özellik ekleyen, değiştiren veya kaldıran güncellemeler sunabiliriz. Aygıtınızın güvenliği için Yazılım, her seferinde sormadan güncelleme arayıp yükleyebilir; Aygıt ayarları zamanı seçmenize izin veriyorsa seçiminize uyulur. Bazı özellikler güncelleme yüklenene kadar çalışmayabilir. Güncellemeler Yazılımın parçasıdır ve kendi koşulları yoksa bu sözleşmeye tabidir.',
  ],
  [
    '6. GÜVENLİK. Yazılımı saldırılardan korumak için çalışırız ancak ağa bağlı hiçbir ürün tümüyle risksiz değildir. Lütfen üzerinize düşeni yapın: başka yerde kullanmadığınız güçlü bir parola seçip gizli tutun, güncellemeleri geciktirmeyin, artık erişmemesi gereken kişi ve telefonları kaldırın. Birinin hesabınızı izinsiz kullandığını düşünüyorsanız derhâl bize bildirin.',
  ],
  [
    'Yazılımda bir açık bulursanız tüm kullanıcıları koruyabilmemiz için başkalarından önce bize bildirin. ',
    links.securityMailInCapitals,
    ' adresine yazın veya ',
    links.security,
    ' adresindeki adımları izleyin. İyi niyetle açık arayan, başkalarının verilerine dokunmayan ve yanıt için bize makul süre tanıyan kişilere karşı hukuki yola başvurmayız.',
  ],
  [
    '7. HESABINIZ. Çoğu özellik hesap gerektirir. Doğru bilgi vermeyi, bunları güncel tutmayı ve parolanızı paylaşmamayı kabul edersiniz. Bir Aygıtı ilk kuran kişi onun sahibi olur; başkalarını davet edebilir, onaylayabilir ve kaldırabilir. Kötüye kullanımı bize bildirmediyseniz ve bu bizim kusurumuzdan kaynaklanmıyorsa hesabınızla yapılan her şeyden siz sorumlusunuz.',
  ],
  [
    '8. İÇERİĞİNİZ. İçeriğiniz size veya kullanmanıza izin verene aittir. Üzerinde mülkiyet iddia etmeyiz. İçeriğinizi yalnızca kullandığınız özelliklerin gerektirdiği ölçüde, örneğin küçük bir önizleme oluşturmak, telefonunuza dosya göndermek veya paylaştığınız bağlantıyı açmak için iletmemize, dönüştürmemize ve göstermemize izin verirsiniz. Bu izin, İçerik silindiğinde veya özellik kapatıldığında sona erer.',
  ],
  [
    '9. PAYLAŞIM. İçeriğinizi kimin göreceğine siz karar verirsiniz. Paylaşım bağlantısını alan herkes, siz kaldırana kadar onu açabilir ve başkalarına iletebilir. Kopya kaydetmiş olan kişi, paylaşımı durdurduğunuzda da kopyasını korur. Başkalarının resimlerini paylaşmadan önce rızalarını alın.',
  ],
  [
    '10. YASAKLAR. Yasanın size bu sözleşmeyle kaldırılamayacak bir hak tanıdığı hâller dışında şunları yapamazsınız: (a) Yazılımı kopyalamak, satmak, kiralamak, ödünç vermek veya alt lisanslamak; (b) değiştirmek veya ondan türev eser üretmek; (c) parçalarına ayırmak, geri derlemek veya kaynak kodunu başka yolla elde etmeye çalışmak; (d) güvenliğini veya teknik sınırlarını aşmak; (e) telif hakkı veya marka bildirimlerini kaldırmak; ya da (f) rakip ürün geliştirmek için kullanmak.',
  ],
  [
    '11. AÇIK KAYNAK YAZILIM. Yazılımın bazı kısımları başkalarınca açık kaynak lisanslarıyla sunulur. Bu kısımlarda farklılık hâlinde bu sözleşme yerine açık kaynak lisansı uygulanır. Bildirimleri ve hakkınız varsa kaynak kodunu nasıl edineceğinizi bu uygulamanın ayarlarında ve Aygıtınızın belgelerinde bulabilirsiniz.',
  ],
  [
    '12. BAŞKALARININ HİZMET VE UYGULAMALARI. Yazılım; dosya aktardığınız bulut depolama veya video oynattığınız televizyon gibi bize ait olmayan hizmet, uygulama ve aygıtlarla çalışabilir. Bunlardan üreticileri sorumludur ve kullanımınıza onların koşulları ve gizlilik kuralları uygulanır. Bunlar değişebilir veya sona erebilir; onlara bağlı özellikler de değişebilir veya sona erebilir.',
  ],
  [
    '13. İKİNCİ BİR KOPYA SAKLAYIN. Her depolama aygıtı bozulabilir, kaybolabilir veya hasar görebilir. İçeriğinizin tek kopyasını tutan bir Aygıt yedek değildir. Sizin için önemli her şeyin en az bir kopyasını başka yerde saklayın. Bir Aygıtı sıfırlamadan, onartmadan, iade etmeden veya başkasına vermeden önce saklamak istediğiniz İçeriği kopyalayıp Aygıttaki verileri silin.',
  ],
  [
    '14. UZAKTAN ERİŞİM. Evden uzaktayken Aygıtınıza ulaşabilmeniz için Yazılım, verileri sunucularımızdan geçirebilir veya yönlendiriciniz üzerinden bağlantı açabilir. Uzaktan erişim; internet bağlantınıza, ağ ayarlarınıza ve denetimimiz dışındaki hizmetlere bağlıdır. Zaman zaman yavaş veya kullanılamaz olabilir.',
  ],
  [
    '15. ÇEVRİMİÇİ HİZMETLERDE DEĞİŞİKLİK. Örneğin teknoloji veya mevzuat değiştiği, kötüye kullanımı önlemek gerektiği ya da bir Aygıtın desteği bittiği için çevrimiçi hizmetleri kısmen veya tamamen değiştirebilir, sınırlayabilir veya sonlandırabiliriz. Değişiklik Aygıtınızın temel bir işlevini kaldırıyorsa İçeriğinizi kaydedebilmeniz için mümkün oldukça zamanında haber veririz. İçerik Aygıtınızda kalır; Aygıt ve yazılımı elverdiği sürece ev ağınızdan ulaşabilirsiniz.',
  ],
  [
    '16. MASRAFLAR. Siparişinizden önce aksini açıkça belirtmedikçe Yazılım ücretsizdir. İnternet veya mobil sağlayıcınız Yazılımın gönderip aldığı veriler için ücret alabilir. Uygulama ayarlarından yedeklemeyi Wi-Fi ile sınırlayabilirsiniz.',
  ],
  [
    '17. MÜLKİYET. Yazılım, tasarımı ile adlarımız, logolarımız ve markalarımız bize veya lisans verenlerimize aittir ve yasalarla korunur. Bu sözleşme size adlarımızı, logolarımızı veya markalarımızı kullanma hakkı vermez.',
  ],
  [
    '18. FİKİRLERİNİZ. Görüşlerinizi duymaktan memnun oluruz. Bize öneri gönderirseniz bunu serbestçe, bedelsiz ve gizlilik yükümlülüğü olmadan kullanabiliriz. Kendinize saklamak istediğiniz fikirleri göndermeyin.',
  ],
  ['10, 17 ila 21, 24 ve 36 ila 40. bölümler sözleşme sona erdikten sonra da uygulanır.'],
  ['19. TAAHHÜT ETMEDİKLERİMİZ'],
  [
    'a. YAZILIM “OLDUĞU GİBİ” VE “MEVCUT OLDUĞU ŞEKİLDE” SUNULUR. BU SÖZLEŞMEDE AÇIKÇA TAAHHÜT EDİLENLER DIŞINDA BİZ VE TEDARİKÇİLERİMİZ AÇIK, ZIMNİ VEYA YASAL HİÇBİR GARANTİ VERMEYİZ.',
  ],
  [
    'b. ÖZELLİKLE SATILABİLİRLİK, TATMİN EDİCİ KALİTE, BELİRLİ BİR AMACA UYGUNLUK, MÜLKİYET VEYA HAK İHLALİ BULUNMAMASI KONUSUNDA ZIMNİ GARANTİ VERMEYİZ.',
  ],
  [
    'c. YAZILIMIN HER ZAMAN KULLANILABİLİR VEYA HATASIZ OLACAĞINI, HER HATANIN GİDERİLECEĞİNİ YA DA İÇERİĞİN ASLA KAYBOLMAYACAĞINI VEYA ZARAR GÖRMEYECEĞİNİ TAAHHÜT ETMEYİZ.',
  ],
  [
    'd. YAZILI OLARAK AÇIKÇA TEYİT ETMEDİKÇE BİZİM, ÇALIŞANLARIMIZIN VEYA BAYİLERİMİZİN SÖZLÜ YA DA YAZILI HİÇBİR BEYANI GARANTİ OLUŞTURMAZ.',
  ],
  ['e. Bu istisnalar, Aygıtınızın sınırlı garantisini ve alıcı olarak yasal garanti haklarınızı etkilemez.'],
  ['20. SORUMLULUĞUMUZUN SINIRLARI'],
  [
    'a. BİZ VE TEDARİKÇİLERİMİZ; DOLAYLI, ARIZİ, ÖZEL, CEZAİ VEYA SONUÇ NİTELİĞİNDEKİ ZARARLARDAN, KÂR VEYA İŞ KAYBINDAN, KAYBOLAN VEYA ZARAR GÖREN İÇERİKTEN YA DA İÇERİĞİ KURTARMA VEYA YAZILIMI DEĞİŞTİRME MASRAFLARINDAN SORUMLU DEĞİLİZ.',
  ],
  [
    'b. DİĞER TÜM HÂLLERDE BİZİM VE TEDARİKÇİLERİMİZİN BU SÖZLEŞME KAPSAMINDA SİZE TOPLAM BORCU, EN ÇOK YAZILIMI KULLANDIĞINIZ AYGIT İÇİN ÖDEDİĞİNİZ BEDEL KADARDIR.',
  ],
  [
    'c. BU SINIRLAR, İHMAL DAHİL TALEBİN HUKUKİ SEBEBİ NE OLURSA OLSUN VE ZARARIN DOĞABİLECEĞİNİ BİLSEK DAHİ UYGULANIR.',
  ],
  [
    'd. Bu sözleşmenin hiçbir hükmü; ihmalimizden doğan ölüm veya bedensel zarardan, hileden, kasten veya ağır ihmalle verdiğimiz zarardan ya da yasanın sınırlanmasına veya kaldırılmasına izin vermediği diğer hâllerden doğan sorumluluğumuzu sınırlamaz veya kaldırmaz.',
  ],
  [
    '21. ÜÇÜNCÜ KİŞİLERİN TALEPLERİ. Yazılımı sözleşmeye aykırı kullanmanız ya da sakladığınız veya paylaştığınız İçerik nedeniyle bize talep yöneltilirse, doğan zararımızı ve makul masraflarımızı ödemeyi kabul edersiniz. Tüketiciyseniz bu yalnızca ihlalde kusurunuz varsa geçerlidir. Böyle bir talebi size gecikmeden bildirir, size danışmadan sizin hesabınıza sulh olmayız.',
  ],
  [
    '22. SÖZLEŞMENİN SÜRESİ. Bu sözleşme kabulünüzle başlar ve 23. bölüm uyarınca sona erdirilene kadar sürer. Yazılımı telefon, tablet ve bilgisayarlarınızdan silip Aygıtınızda kullanmayı bırakarak her zaman sona erdirebilirsiniz.',
  ],
  [
    '23. FESİH HAKKIMIZ. Sözleşmeyi ağır biçimde veya tekrar tekrar ihlal ederseniz ya da yasa zorunlu kılarsa erişiminizi askıya alabilir veya sözleşmeyi feshedebiliriz. Başkaları için tehlike gibi acil bir neden yoksa önce sorunu bildirir, gidermeniz için makul süre tanırız.',
  ],
  [
    '24. SONA ERMENİN SONUÇLARI. Sözleşme sona erdiğinde Yazılımı kullanma izniniz biter ve tüm kopyalarını silmeniz gerekir. Makul bir süre sonra hesabınızı silebiliriz. Aygıtınızdaki İçerik bundan etkilenmez; Aygıtı kullanmayı bırakmadan önce lütfen kopyalayın.',
  ],
  [
    '25. AYGITINIZIN DEVRİ. Aygıtınızı satar veya verirseniz; İçeriğinizi silmeniz, Aygıtı hesabınızdan kaldırmanız, kopya saklamamanız ve yeni sahibin bu sözleşmeyi kabul etmesi koşuluyla üzerindeki yazılımı Aygıtla birlikte devredebilirsiniz. Hesabınız ve bu uygulamaya ilişkin lisansınız devredilemez.',
  ],
  [
    '26. İHRACAT. Çeşitli ülkelerin yasaları Yazılımın nereye gönderilebileceğini ve kimlerce kullanılabileceğini kısıtlar. Bu yasalara uymayı kabul eder; Yazılımın sağlanamayacağı bir ülkede yaşamadığınızı ve böyle bir kişi listesinde yer almadığınızı onaylarsınız.',
  ],
  [
    '27. KAMU KURUMLARI. Yazılım, tamamen özel kaynaklarla geliştirilmiş ticari bilgisayar yazılımıdır. Kamu kurumları onu yalnızca bu sözleşmenin diğer her kullanıcıya verdiği haklarla edinir.',
  ],
  [
    '28. TEHLİKELİ KULLANIMLAR. Yazılım; tıbbi donanım, taşıt veya uçak kontrolü ya da nükleer tesisler gibi bir hatanın ölüme, yaralanmaya veya mala ya da çevreye ağır zarara yol açabileceği durumlar için tasarlanmamıştır. Buralarda kullanmayın.',
  ],
  [
    '29. ÖN SÜRÜMLER. Size test, önizleme veya beta olarak işaretli özellikler sunabiliriz. Bunlar düzgün çalışmayabilir, değişebilir veya kaldırılabilir. Başka kopyası olmayan İçerikle kullanmayın.',
  ],
  [
    '30. UYGULAMA MAĞAZALARI. Bu uygulamayı bir mağazadan indirdiyseniz sözleşme mağaza işletmecisiyle değil, sizinle bizim aramızdadır. İşletmeci uygulamadan sorumlu değildir; bakım veya destek yükümlülüğü yoktur. Mağazanın kurallarına da uymalısınız. İşletmeci bu bölüme dayanabilir ve onu size karşı ileri sürebilir.',
  ],
  [
    '31. TELİF HAKKI. Lütfen başkalarının eserlerine saygı gösterin. Birinin çevrimiçi hizmetlerimizle telif hakkınızı ihlal ettiğini düşünüyorsanız eseri ve paylaşıldığı yeri belirten, iletişim bilgilerinizi içeren ve bilgilerinizin doğruluğunu teyit eden bir bildirim gönderin. Paylaşılan materyale erişimi kaldırabilir, ihlali yineleyenlerin hesaplarını kapatabiliriz.',
  ],
  [
    '32. ÇOCUKLAR. Çocuklar Yazılımı yalnızca, yaptıklarından sorumlu olan veli veya vasinin izni ve gözetimiyle kullanabilir. Yasanın kendi verilerinin kullanımına rıza göstermelerine izin verdiği yaşın altındaki çocuklar için bilerek hesap açmayız.',
  ],
  [
    '33. SÖZLEŞMEDE DEĞİŞİKLİK. Yazılım veya mevzuat değiştiğinde bu sözleşmeyi değiştirebiliriz. Sizin için önemli bir değişikliği uygulanmadan önce uygulamada veya e-postayla bildirir, yeni metni kabul etmenizi isteriz. Kabul etmezseniz 22. bölüm uyarınca Yazılımı kullanmayı bırakabilirsiniz. Değişiklikler geçmişe etkili olmaz.',
  ],
  [
    '34. İLETİŞİM. Size uygulama içinden veya hesabınızın e-posta adresine bildirim gönderebiliriz. Bize bu uygulamanın yardım sayfasından veya Aygıtınızın ambalajındaki adrese postayla ulaşabilirsiniz.',
  ],
  [
    '35. SÖZLEŞMENİN DEVRİ. Haklarınız azalmadığı sürece bu sözleşmeyi Yazılımı devralan başka bir şirkete devredebiliriz. Siz yalnızca 25. bölüm uyarınca devredebilirsiniz.',
  ],
  [
    '36. UYGULANACAK HUKUK. Bu sözleşme, kanunlar ihtilafı kuralları hariç, Aygıtınızda belirtilen şirketin merkezinin bulunduğu ülkenin hukukuna tabidir. Milletlerarası Mal Satımına İlişkin Sözleşmeler Hakkında Birleşmiş Milletler Antlaşması uygulanmaz. Tüketiciyseniz yaşadığınız ülkenin emredici kurallarının koruması da saklıdır.',
  ],
  [
    '37. UYUŞMAZLIKLARIN ÇÖZÜMÜ. Bir sorun çıkarsa önce bizimle konuşun: destek ekibimiz çoğu sorunu hızla çözebilir. Bize yazmanızdan itibaren 60 gün içinde birlikte çözüm bulamazsak her iki taraf mahkemeye başvurabilir. Tüketiciyseniz yaşadığınız yerin mahkemelerinde dava açabilirsiniz; biz de size yalnızca orada dava açabiliriz. Tüketici koruma veya arabuluculuk mercilerine başvurmanıza olanak veren kurallar saklıdır.',
  ],
  [
    '38. KISMİ GEÇERSİZLİK; FERAGAT. Mahkeme bu sözleşmenin bir kısmını geçersiz bulursa geri kalanı uygulanmaya devam eder. Bir hakkı hemen ileri sürmememiz ondan feragat anlamına gelmez.',
  ],
  [
    '39. TÜKETİCİ HAKLARI. 19 ve 20. bölümler yalnızca yasaların izin verdiği ölçüde uygulanır. Birçok ülke tüketicilere sözleşmeyle sınırlanamayan veya kaldırılamayan haklar tanır; bu sözleşme bunlara dokunmaz. Tüketiciyseniz yaşadığınız yerin hukukunun verdiği tüm haklarınız saklıdır.',
  ],
  [
    '40. SÖZLEŞMENİN BÜTÜNLÜĞÜ. Bu sözleşme, kabul edilebilir kullanım politikasıyla birlikte Yazılım hakkında aramızdaki anlaşmanın tamamıdır ve öncekilerin yerine geçer. Çevrilmişse, yaşadığınız yerin hukuku aksini öngörmedikçe kabul ettiğiniz dildeki metin geçerlidir.',
  ],
];
